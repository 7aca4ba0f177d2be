import {Field, type FieldProps} from '../../ground/kit/Field.tsx';
import {longestQuestion} from './longestQuestion.ts';

/** Where somebody writes what they want to know. */
export const QuestionField = (field: Omit<FieldProps, 'maxLength'>) => (
  <Field label="占问" placeholder="想问什么事？" maxLength={longestQuestion()} {...field} />
);
