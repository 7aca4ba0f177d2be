import type {Tables} from '../../ground/shell/I18n.ts';

/** Videos are described by the keys of the course pages. */
export const courseTexts: Tables = {
  zh_CN: {course: {picture_gallery: {price_free: '免费'}, my_contribution: {sections: '共 %{sections} 节'}}},
};
