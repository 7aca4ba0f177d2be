/*
 * Shows the films on their way from this device as one card: a head with the overall share, a
 * sentence on whether the app may be closed and the button that fits the state, then a row for
 * each film. The figures come from `uploader` and the films from `VideoContributeStore`, both read
 * while observers render. Buttons act on `uploader` or, for a film that must be corrected, on its
 * batch. Cancelling asks first, whether it begins with a swipe or with the cross.
 */
import Pause from 'lucide-react-native/icons/pause';
import PlayIcon from 'lucide-react-native/icons/play';
import X from 'lucide-react-native/icons/x';
import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Hairline} from '../../ground/kit/Card.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {getVisualizeSize} from '../../ground/kit/files/getVisualizeSize.ts';
import {Press} from '../../ground/kit/Press.tsx';
import {Progress} from '../../ground/kit/Progress.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {SwipeRow} from '../../ground/kit/SwipeRow.tsx';
import {router} from '../../ground/shell/router.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {uploader} from './uploader.ts';
import {bytesOf, type ContributionVideo} from './ContributionVideo.ts';
import {FilmCover} from './FilmCover.tsx';
import {Ring} from './Ring.tsx';
import {VideoContributeStore} from './VideoContributeStore.ts';

/** Rounded up, so that nobody closes the app too soon. */
const minutes = (seconds: number) => `${Math.max(1, Math.ceil(seconds / 60))} 分钟`;

/** Answers one question: may I close the app? */
function answer(): [words: string, more: string] {
  const {state, timeLeft} = uploader;
  const later = '现在关掉也不丢，下次打开接着传';
  if (state === 'paused') return ['已暂停', '按右边继续上传'];
  if (state === 'offline') return ['没有网络，连上后接着传', later];
  if (state === 'mobile') return ['在等 Wi-Fi', '连上后自动开始上传'];
  if (state === 'idle') return ['有视频没有传成', '看看下面的原因'];
  // A state that isn't named above ends here and counts as uploading. Only a missing estimate
  // gives the warning; otherwise 61 seconds read as 2 minutes, and 5 seconds as 1.
  if (timeLeft === undefined) return ['正在上传，先别关掉 App', later];
  return [`约 ${minutes(timeLeft)}后可以关掉 App`, later];
}

/** Films on their way from this device. */
export const UploadCard = observer(function UploadCard() {
  const videos = VideoContributeStore.contributions;
  // `contributions` holds the films of sent batches alone, so the card is absent while there are
  // only drafts.
  if (!videos.length) return null;
  const [words, more] = answer();
  const {state} = uploader;
  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <Ring part={uploader.share} />
        <View style={styles.texts}>
          <AdaptorText role="status" style={styles.words}>
            {words}
          </AdaptorText>
          <AdaptorText style={styles.note}>{more}</AdaptorText>
        </View>
        {state === 'mobile' && (
          <Button small kind="soft" onPress={() => uploader.allowMobile()}>
            现在上传
          </Button>
        )}
        {state === 'uploading' && <Act icon={Pause} name="暂停上传" onPress={() => uploader.pause()} />}
        {state === 'paused' && <Act icon={PlayIcon} name="继续上传" onPress={() => uploader.resume()} />}
      </View>
      {videos.map(video => (
        <View key={video.key}>
          <Hairline />
          <SwipeRow acts={[{text: '取消', danger: true, onPress: () => void cancel(video)}]}>
            <Film video={video} />
          </SwipeRow>
        </View>
      ))}
    </Card>
  );
});

/**
 * The button shows nothing but an icon, so `name` is what a screen reader has to go by.
 */
const Act = ({icon, name, onPress}: {icon: typeof Pause; name: string; onPress(): void}) => (
  <Press aria-label={name} style={styles.act} onPress={onPress}>
    <Sign icon={icon} size={22} color={colours.soft} />
  </Press>
);

async function cancel({key, title}: ContributionVideo) {
  const question = {title: `取消投稿《${title}》？`, content: '已经传上去的部分也会删除。', action: '取消投稿'};
  // A failure of `uploader.cancel` ends here, since the callers start this with `void` and wait
  // for no result.
  if (await confirm({...question, wayOut: '继续投稿', danger: true})) await uploader.cancel(key).catch(() => {});
}

/**
 * A film doesn't carry its batch, so the batch is found by the film's key. Drafts aren't searched,
 * and a film that belongs to one gives undefined.
 */
const batchOf = ({key}: ContributionVideo) =>
  VideoContributeStore.sent.find(({videos}) => videos.some(each => each.key === key));

/** Back to the form, with all that was written. */
function correct(video: ContributionVideo) {
  const batch = batchOf(video);
  if (!batch) return;
  // The whole batch goes back to the drafts, not just this film: all its films leave the card,
  // because `contributions` draws on the stage 'sent' alone. The form then gets the batch by its
  // key.
  batch.turn('saved');
  router.push(batch.page, {key: batch.key});
}

const Film = observer(function Film({video}: {video: ContributionVideo}) {
  // A failure outranks everything else in the row, then comes the progress of the current film,
  // and whatever is left waits in line with its size. The test is against undefined, so an empty
  // reason would still count as a failure.
  const failure = uploader.failures.get(video.key);
  // `current` may be missing, and then no row shows progress.
  const isCurrent = uploader.current?.key === video.key;
  return (
    <View style={styles.film}>
      {/* Lessons have no price of their own. */}
      <FilmCover
        cover={video.cover}
        duration={video.duration}
        price={batchOf(video)?.course ? undefined : video.price}
      />
      <View style={styles.texts}>
        <AdaptorText byPeople numberOfLines={1} style={styles.title}>
          {video.title}
        </AdaptorText>
        {failure !== undefined ? (
          <View style={styles.line}>
            <AdaptorText style={[styles.wrong, styles.texts]}>{failure}</AdaptorText>
            {/* A film that the service has never taken is changed in the form. All others may go better the next time. */}
            <Button small kind="soft" onPress={() => (video.isSent ? uploader.retry(video.key) : correct(video))}>
              {video.isSent ? '重试' : '去修改'}
            </Button>
          </View>
        ) : isCurrent ? (
          <Way video={video} />
        ) : (
          <View style={styles.line}>
            <AdaptorText style={styles.note}>排队中</AdaptorText>
            <AdaptorText style={styles.note}>{getVisualizeSize(bytesOf(video))}</AdaptorText>
          </View>
        )}
      </View>
      <Act icon={X} name="取消投稿" onPress={() => void cancel(video)} />
    </View>
  );
});

const Way = observer(function Way({video}: {video: ContributionVideo}) {
  // While `speed` is undefined the percentage stands alone, as the time left is worked out from
  // it: 30,000,000 bytes at 500,000 a second are 60 seconds, shown as 1 minute. The percentage is
  // rounded down, so 999 of 1000 bytes are 99%, and 100% appears only when everything is sent.
  const {sentOfCurrent: sent, speed} = uploader;
  const all = bytesOf(video);
  return (
    <>
      <Progress part={sent / all} label={`${video.title}的上传进度`} />
      <View style={styles.line}>
        <AdaptorText style={styles.note}>{`${Math.floor((sent / all) * 100)}%`}</AdaptorText>
        {speed !== undefined && (
          <>
            <AdaptorText style={styles.note}>{`${getVisualizeSize(speed)}/s`}</AdaptorText>
            <AdaptorText style={styles.note}>{`剩 ${minutes((all - sent) / speed)}`}</AdaptorText>
          </>
        )}
      </View>
    </>
  );
});

/**
 * `tabular-nums` gives all digits the same width, so a line doesn't shift while its figures
 * change.
 */
const styles = StyleSheet.create({
  card: {padding: 0},
  head: {flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 72, paddingHorizontal: 16},
  texts: {flex: 1},
  words: {fontSize: type.bar, lineHeight: 24, fontWeight: '600', color: colours.ink},
  note: {fontSize: type.side, lineHeight: 19, color: colours.soft, fontVariant: ['tabular-nums']},
  act: {alignItems: 'center', marginRight: -12},
  film: {flexDirection: 'row', gap: 12, paddingHorizontal: 16, paddingVertical: 8},
  title: {fontSize: type.body, lineHeight: 23, marginBottom: 5, color: colours.ink},
  line: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12},
  wrong: {fontSize: type.side, lineHeight: 19, color: colours.red},
});
