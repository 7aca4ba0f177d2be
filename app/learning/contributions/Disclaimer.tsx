/*
 * Shows the box for accepting terms, with a link to them. The caller keeps the tick, and while it
 * is missing Lacking gets the words that ask for it.
 */
import {Agreement} from '../../ground/kit/Agreement.tsx';
import {TextLink} from '../../ground/kit/TextLink.tsx';
import {Lacking} from '../../ground/kit/Lacking.tsx';
import {leadTo} from '../../ground/shell/powers.ts';

export const TERMS = {qId: 5993906, title: '投稿免责声明'};

/**
 * onChange gets the new state, the opposite of checked.
 */
type Props = {checked: boolean; onChange(checked: boolean): void; terms?: typeof TERMS};

/** The terms that contributors accept; without others those for films. */
export const Disclaimer = ({checked, onChange, terms = TERMS}: Props) => (
  <Lacking words={!checked && '请先阅读并接受《免责声明》'}>
    <Agreement isTicked={checked} label="我已阅读并接受免责声明" onToggle={() => onChange(!checked)}>
      我已阅读并接受<TextLink onPress={() => void leadTo('usualQuestionDetail', terms)}>《免责声明》</TextLink>
    </Agreement>
  </Lacking>
);
