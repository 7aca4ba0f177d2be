/*
 * Loads an ArticleForm for a locally kept draft and lets its author set cover, forum, origin and
 * time before the article is sent. The form object is the one shared state: Form, Preview and
 * Timing observe it and change it only through its methods, so a choice made in one part shows in
 * the others. Checks and requests live in ArticleForm, while this page decides where the author
 * goes after a successful publication.
 */
import Gift from 'lucide-react-native/icons/gift';
import {observer} from 'mobx-react-lite';
import {useEffect} from 'react';
import {StyleSheet, View} from 'react-native';
import {phoneBound} from '../../charts/paipan/index.ts';
import {TopicGist} from '../../community/forum/index.ts';
import {LoginContext} from '../../ground/account/index.ts';
import {useShown} from '../../ground/editor/useShown.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Avatar} from '../../ground/kit/Avatar.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {Chips} from '../../ground/kit/Chips.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {WheelSheet} from '../../ground/kit/WheelSheet.tsx';
import {leadTo} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {VipVm} from '../../people/vip/index.ts';
import {Disclaimer, firstTime, timeWheels} from '../contributions/index.ts';
import {type ArticleForm, loadArticle} from './ArticleForm.ts';
import {Covers} from './Covers.tsx';
import {leaveEditor} from './goRichEditor.ts';
import {PlateSelect} from './PlateSelect.tsx';

/**
 * Used by the loading page and by the loaded form, so the title stays the same when one replaces
 * the other.
 */
const TITLE = '文章投稿';
const TERMS = {qId: 6001614, title: '免责声明'};

/** Shows how an article will look, where it goes, and when. */
export function ArticleContributionSecondPage() {
  const {localCacheId = ''} = usePageData<'ArticleContributionSecondPage'>();
  return (
    <LoadedPage title={TITLE} load={() => loadArticle(localCacheId)} failure="获取草稿信息失败">
      {vm => <Form vm={vm} />}
    </LoadedPage>
  );
}

type Props = {vm: ArticleForm};

const Form = observer(function Form({vm}: Props) {
  // choose() replaces the whole `choices` object, which is observed by reference, so a field
  // changed in place wouldn't redraw the chips or the plates.
  const {choices, sending} = vm;
  // choose() looks for a campaign only when it is given a forumId, so the forum that is set from
  // the start needs this first search.
  useEffect(() => void vm.findCampaign(), [vm]);
  const publish = async () => {
    // The phone check comes first, so nothing is sent without it. publishArticle() answers false
    // after a refused time, a missing forum, a failed request or a choice of the other phone's
    // text. In that last case settle() has already dealt with the editor, so this page must not
    // lead on.
    if (!(await phoneBound()) || !(await vm.publishArticle())) return;
    // The article has been handed in by now and its local draft forgotten. If leaveEditor()
    // answers false, a toast confirms it in place of the success page.
    if (!leaveEditor()) return Toast.show('您的文章已提交管理员审核');
    router.navigate('PublishSuccessPage');
  };
  return (
    <Page
      title={TITLE}
      right={
        <TitleButton disabled={!!sending} onPress={() => void vm.saveDraft()}>
          {sending === 'draft' ? '保存中…' : '存草稿'}
        </TitleButton>
      }
      footer={
        <>
          <Disclaimer terms={TERMS} checked={vm.dutyFlag} onChange={isAccepted => vm.updateDutyFlag(isAccepted)} />
          <Button disabled={sending === 'draft'} sends onPress={publish}>
            发布
          </Button>
        </>
      }
    >
      <Card>
        <AdaptorText style={styles.label}>在易圈这样显示</AdaptorText>
        <Preview vm={vm} />
        <View style={styles.line} />
        <AdaptorText style={[styles.label, styles.above]}>封面</AdaptorText>
        <Covers
          covers={vm.covers}
          chosen={vm.cover}
          onChoose={address => vm.toggleCover(address)}
          onPick={() => vm.pickCover()}
        />
      </Card>
      <Card>
        <AdaptorText style={styles.label}>板块</AdaptorText>
        <PlateSelect
          plates={vm.plates}
          gid={choices.gid}
          forumId={choices.forumId}
          onGroup={gid => vm.updateGid(gid)}
          onForum={forumId => vm.choose({forumId})}
        />
        <View style={styles.line} />
        <AdaptorText style={[styles.label, styles.above]}>声明</AdaptorText>
        <Chips
          names={['原创', '转载']}
          chosen={choices.originalFlag ? 0 : 1}
          onChoose={index => vm.choose({originalFlag: index === 0})}
        />
      </Card>
      <Timing vm={vm} />
      {vm.campaign !== '' && (
        <View style={styles.campaign}>
          <Sign icon={Gift} size={18} color={colours.gold} />
          <AdaptorText style={styles.campaignText}>{`符合“${vm.campaign}”的条件，过审后自动参与`}</AdaptorText>
        </View>
      )}
    </Page>
  );
});

const Preview = observer(function Preview({vm}: Props) {
  // The cover can be a `kept:` address of a file on this phone, so it passes through useShown
  // before the list preview gets it. Until the author chooses, vm.cover is the first available
  // picture; after a press on the chosen one it is empty.
  const picture = useShown(vm.cover);
  const name = LoginContext.getNickname();
  return (
    <>
      <TopicGist subject={vm.title} summaryText={vm.summary} picture={picture} />
      <View style={styles.author}>
        <Avatar source={{uri: LoginContext.getAvatar()}} name={name} size={24} />
        <AdaptorText asWritten numberOfLines={1} style={styles.name}>
          {name}
        </AdaptorText>
      </View>
    </>
  );
});

/**
 * The time counts only with VIP. Without it a draft may still carry a time from the service, but
 * checkPublishTiming() lets it pass and write() sends an empty publishTime.
 */
const Timing = observer(function Timing({vm}: Props) {
  if (!VipVm.userVip) {
    return (
      <Rows>
        <Row title="定时发布" note="开通 VIP 可享受定时发布权益" value="去开通" onPress={() => leadTo('vipPage')} />
      </Rows>
    );
  }
  // The picked time is checked again on publishing, not on saving a draft. One that lay just
  // inside the lower limit here can be refused after a few minutes on the page.
  const pick = () => {
    // at() and chosen() must come from the same wheels as the columns, as positions are translated
    // both ways.
    const wheels = timeWheels();
    WheelSheet.show({
      title: '请选择定时发布时间',
      columns: wheels.columns,
      picked: wheels.at(vm.publishTime || firstTime()),
      onPicker: picked => vm.updateTimingPublishFlag(true, wheels.chosen(picked)),
    });
  };
  // Switching off passes firstTime() too, but updateTimingPublishFlag() then stores an empty time,
  // and the row for it disappears.
  return (
    <Rows>
      <Row
        title="定时发布"
        note="可选 12 小时后到 30 天内"
        on={vm.timingPublishFlag}
        onToggle={isTimed => vm.updateTimingPublishFlag(isTimed, firstTime())}
      />
      {vm.timingPublishFlag && <Row title="时间" value={vm.publishTime} onPress={pick} />}
    </Rows>
  );
});

/**
 * `flexShrink` on the name makes a long nickname end in an ellipsis beside the avatar instead of
 * running out of the row.
 */
const styles = StyleSheet.create({
  label: {fontSize: type.side, color: colours.soft},
  above: {marginBottom: 8},
  author: {flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 10},
  name: {flexShrink: 1, fontSize: type.side, color: colours.soft},
  line: {height: 1, marginVertical: 12, backgroundColor: colours.hairline},
  campaign: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    margin: space.margin,
    marginBottom: 0,
    borderRadius: space.radius,
    padding: 12,
    backgroundColor: colours.goldSoft,
  },
  campaignText: {flexShrink: 1, fontSize: type.text, lineHeight: 22, color: colours.gold},
});
