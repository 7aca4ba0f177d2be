import type {ComponentType} from 'react';
import {BaseButtons} from './BaseButtons.tsx';
import {Comments} from './Comments.tsx';
import {Controls} from './Controls.tsx';
import {Dialogs} from './Dialogs.tsx';
import {Lists} from './Lists.tsx';
import {Pickers} from './Pickers.tsx';
import {Pictures} from './Pictures.tsx';
import {Sheets} from './Sheets.tsx';
import {States} from './States.tsx';
import {Tabs} from './Tabs.tsx';
import {Titles} from './Titles.tsx';
import {Toasts} from './Toasts.tsx';

/** To add a section, write it in a file of its own and name it here. */
export const sections: Record<string, ComponentType> = {
  基本: Controls,
  状态: States,
  标题栏: Titles,
  对话框: Dialogs,
  提示: Toasts,
  图片: Pictures,
  基础按钮: BaseButtons,
  选择器: Pickers,
  底部弹层: Sheets,
  标签和底栏: Tabs,
  列表: Lists,
  评论和文件: Comments,
};
