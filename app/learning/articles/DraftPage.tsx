import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {Button} from '../../ground/kit/Button.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {SelectionBar} from '../../ground/kit/Selectable.tsx';
import {Selection} from '../../ground/kit/Selection.ts';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {DraftArticlePageVm} from './DraftArticlePageVm.ts';
import {DraftArticleView} from './DraftArticleView.tsx';

/** What somebody has begun and not handed in. */
export const DraftPage = observer(function DraftPage() {
  const [vm] = useState(() => new DraftArticlePageVm());
  const [selection] = useState(() => new Selection<string>());
  const {keys} = vm;
  const chosen = keys.filter(key => selection.ids.has(key));
  const remove = async () => {
    const wayOut = '我再想想';
    if (!(await confirm({title: '确认删除所选内容？', action: '删除', wayOut, danger: true}))) return;
    await vm.delDraft(chosen).then(
      () => selection.ids.clear(),
      () => {},
    );
  };
  return (
    <Page
      title="草稿箱"
      right={
        keys.length > 0 && (
          <TitleButton onPress={() => (selection.active ? selection.end() : selection.start())}>
            {selection.active ? '退出管理' : '管理'}
          </TitleButton>
        )
      }
      footer={
        selection.active && (
          <SelectionBar selection={selection} all={keys}>
            <Button kind="danger" disabled={!chosen.length} onPress={remove}>
              {chosen.length ? `删除 ${chosen.length} 篇` : '删除'}
            </Button>
          </SelectionBar>
        )
      }
    >
      <DraftArticleView vm={vm} selection={selection} empty="暂无草稿数据" />
    </Page>
  );
});
