import {Rows} from '../../ground/kit/Card.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {useOverlay} from '../../ground/kit/overlay.tsx';
import {gotoCheck} from '../../ground/shell/powers.ts';

/** What people of one birth write of. Their readers look for the one or the other. */
export const fateKinds = [
  {
    topicType: 1,
    mark: '经历',
    title: '说说我的经历',
    note: '哪一年顺，哪一年难，命里应了什么',
    placeholder: () => '写下您的经历。同柱的人会来对照自己的。',
  },
  {
    topicType: 2,
    mark: '命理',
    title: '聊聊这个命',
    note: '这一柱的性情、运势和学问',
    placeholder: (board: string) => `说给${board}的人：这一柱有什么特别`,
  },
] as const;

export const fateKindOf = (topicType: number | undefined) => fateKinds.find(kind => kind.topicType === topicType);

/** Asks what it is to be about before somebody writes. */
export const writeAmongFate = (gid: number) => void showSheet(<Kinds gid={gid} />);

function Kinds({gid}: {gid: number}) {
  const overlay = useOverlay();
  return (
    <Sheet choices flush={false} title="发主题">
      <Rows>
        {fateKinds.map(({topicType, title, note}) => (
          <Row
            key={topicType}
            title={title}
            note={note}
            onPress={() => overlay.close(() => void gotoCheck('postingPage', undefined, {gid, topicType}))}
          />
        ))}
      </Rows>
    </Sheet>
  );
}
