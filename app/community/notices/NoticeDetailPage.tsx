/*
 * Shows one notice with its time, text, picture and an optional button to what it is about. A
 * caller that has the whole notice hands it over and it is drawn without a request; with a bare
 * number, Loaded asks the service first and shows the failure text if that goes wrong. Both ways
 * end in Content.
 */
import {StyleSheet, View} from 'react-native';
import {ask} from '../../ground/network/ask.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {PicturesView} from '../../ground/kit/PicturesView.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {jumpToFun} from './Notice.tsx';
import type {SiteNotice} from './NoticeStore.ts';

/** One notice. A link brings only its number. */
export function NoticeDetailPage() {
  // The number may come as text, so Number converts it before the request. With neither field
  // given, notice 0 is asked for.
  const {notice, noticeId} = usePageData<'noticeDetailPage'>();
  return (
    <Page title="公告">
      {notice ? (
        <Content notice={notice} />
      ) : (
        <Loaded
          load={() => ask('siteNotice2', 'getNotice', {noticeId: Number(noticeId ?? 0)})}
          failure="公告没有打开，可能已经撤下"
        >
          {answer => <Content notice={answer.notice} />}
        </Loaded>
      )}
    </Page>
  );
}

/**
 * With jumpType 0 jumpToFun would lead to noticeDetailPage again, so the button is left out. The
 * time keeps its first 16 characters: 2030-01-02 20:30:00 becomes 2030-01-02 20:30.
 */
const Content = ({notice}: {notice: SiteNotice}) => (
  <Card>
    <AdaptorText role="heading" style={styles.subject}>
      {notice.subject}
    </AdaptorText>
    <AdaptorText style={styles.time}>{notice.starttime.slice(0, 16)}</AdaptorText>
    <AdaptorText selectable style={styles.text}>
      {notice.content}
    </AdaptorText>
    {!!notice.picture && (
      <View style={styles.picture}>
        <PicturesView sources={[{url: notice.picture, type: 'image'}]} maxWidth={320} />
      </View>
    )}
    {notice.jumpType !== 0 && (
      <Button kind="soft" style={styles.way} onPress={() => jumpToFun(notice)}>
        去看看
      </Button>
    )}
  </Card>
);

const styles = StyleSheet.create({
  subject: {fontSize: type.title, lineHeight: 26, fontWeight: '600', color: colours.ink},
  time: {marginTop: 4, fontSize: type.side, color: colours.faint},
  text: {marginTop: 16, fontSize: type.body, lineHeight: 27, color: colours.ink},
  picture: {marginTop: 16},
  way: {marginTop: 20, alignSelf: 'flex-start'},
});
