/*
 * Loads one past broadcast by the `recordId` in the page data and shows its title and length, with
 * the outcome if the reply has one and the person who broadcast if not.
 */
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask} from '../../ground/network/ask.ts';
import {Finished} from './Finished.tsx';
import {Stage} from './Stage.tsx';

/** A broadcast that is over. */
export function LiveFinishPage() {
  // `Number` below also takes an id that arrives as text.
  const {recordId = 0} = usePageData<'liveFinish'>();
  return (
    <LoadedPage title="直播" load={() => ask('liveRecord', 'selectLiveRecord', {id: Number(recordId)})}>
      {({record, outcome}) => (
        <Stage name="直播结束">
          <Finished
            duration={record.stopTime - record.startTime}
            title={record.title}
            outcome={outcome}
            anchor={outcome ? undefined : record.user}
          />
        </Stage>
      )}
    </LoadedPage>
  );
}
