import type {ComponentType} from 'react';
import {Bars} from './Bars.tsx';
import {ButtonsSection} from './ButtonsSection.tsx';
import {Comments} from './Comments.tsx';
import {Dialogs} from './Dialogs.tsx';
import {Inputs} from './Inputs.tsx';
import {Lists} from './Lists.tsx';
import {Pictures} from './Pictures.tsx';
import {RowsSection} from './RowsSection.tsx';
import {Sheets} from './Sheets.tsx';
import {States} from './States.tsx';
import {TilesSection} from './TilesSection.tsx';

/** To add a section, write it in a file of its own and name it here. */
export const sections: Record<string, ComponentType> = {
  行: RowsSection,
  格子: TilesSection,
  按钮: ButtonsSection,
  输入和选择: Inputs,
  标题栏和标签页: Bars,
  对话框和提示: Dialogs,
  底部弹层: Sheets,
  状态: States,
  列表: Lists,
  图片和图文: Pictures,
  评论和文件: Comments,
};
