/*
 * Draws three pages of information about the app. AboutUs joins configured contact rows with the
 * installed version, the agreements and a way to share the app. The other two hand fixed texts to
 * Paragraphs as pairs on a card-coloured ground. They share no state, only the page frame and
 * styles.
 */
import Copy from 'lucide-react-native/icons/copy';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Rows} from '../../ground/kit/Card.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {copyText} from '../../ground/platform/clipboard';
import {AppSign, shareManger} from '../../ground/media/index.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {getVersion} from '../../ground/shell/device.ts';
import {t} from '../../ground/shell/I18n.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {AgreementType, goToUserPolicy} from './agreements.ts';
import {Config} from './Config.ts';
import {Paragraphs} from './Paragraphs.tsx';

/**
 * Pressing an information row copies its right-hand text, and the toast waits until the copying
 * has succeeded. The rows use leftText as their key, so two entries with the same label would
 * clash. The agreement rows come from AgreementType, so an entry added there appears here without
 * further work.
 */
export function AboutUs() {
  // Starts empty, so the line shows 版本 without a number until the device has answered.
  const [version, setVersion] = useState('');
  // Read anew at each draw, but the component isn't an observer: a later change of the
  // configuration alone does not redraw it. With no entries, the whole group of rows is left out.
  const information = Config.homeSet.aboutUs.showText;
  // The empty dependency list asks for the version once per mount.
  useEffect(() => {
    void getVersion().then(({versionName}) => setVersion(versionName));
  }, []);
  return (
    <Page title={t('bus.aboutUs.title')}>
      <View style={styles.sign}>
        <AppSign size={72} />
        <AdaptorText style={styles.name}>{t('bus.aboutUs.imgText')}</AdaptorText>
        <AdaptorText style={styles.version}>版本 {version}</AdaptorText>
      </View>
      {information.length > 0 && (
        <Rows>
          {information.map(({leftText, rightText}) => (
            <Row
              key={leftText}
              title={leftText}
              value={rightText}
              right={<Sign icon={Copy} size={16} color={colours.outline} />}
              onPress={() => void copyText(rightText).then(() => Toast.show('已复制'))}
            />
          ))}
        </Rows>
      )}
      <Rows>
        {Object.values(AgreementType).map(({type: kind, name}) => (
          <Row key={kind} title={name} onPress={() => goToUserPolicy(kind)} />
        ))}
      </Rows>
      <Rows>
        <Row title={t('bus.personalCenter.appShare')} onPress={shareApp} />
      </Rows>
    </Page>
  );
}

/** The page that a friend opens is the app itself. */
const shareApp = () =>
  shareManger.showShareModal(
    {
      title: 'Ruvazu',
      desc: '自己起卦，也请懂的人看一看',
      webpageUrl: DomainUtil.getUrl('/'),
    },
    () => Toast.show(t('bus.personalCenter.shareSuccess')),
    () => Toast.show(t('bus.personalCenter.shareFail')),
  );

/**
 * Only the title goes through the translations. The paragraphs are written out here, so a change
 * of wording or language has to be made in this place.
 */
export function AboutResponsibility() {
  return (
    <Page title={t('public.aboutResponsibility.title')} ground={colours.card}>
      <Paragraphs
        parts={[
          ['', '六爻、四柱和其他排盘都是传统文化的学习方法。盘是按历法和规则排出来的，怎么读它，各家说法不一。'],
          ['', '排盘结果和任何人的解读都只供参考，不能当作对事实或未来的保证，也不能代替医疗、法律、投资等专业意见。'],
          ['', '大师以自己的名义解答，他们的说法不代表 Ruvazu。您据此作出的决定，由您自己负责。'],
          ['', '身体不舒服请就医。遇到危险或想伤害自己时，请马上联系家人，或拨打 110、120。'],
        ]}
      />
    </Page>
  );
}

/**
 * The rate of 1 易币 to 1 元 and the way to become a master are plain words, read from no setting. If
 * those rules change, this text has to follow by hand.
 */
export function AboutProduct() {
  return (
    <Page title="产品说明" ground={colours.card}>
      <Paragraphs
        parts={[
          ['排盘', '摇三枚铜钱，或用时间、数字、汉字起卦。六爻、四柱、紫微都能排，盘会一直留在“我的排盘”里。'],
          ['求测', '把问题发出去，写上悬赏。认证大师会逐条解读，您可以追问，也可以说哪条准。'],
          ['学习', '案例库里有真实的占问和后来的结果，可以按卦、按用神找相似的盘。'],
          ['易圈', '和同样爱看盘的人聊，贴出自己的盘，一起推敲。'],
          ['成为大师', '通过学业考试后就能解答别人的问题，解得准的会升级，也会得到更多悬赏。'],
          ['易币', '悬赏、感谢和买报告都用易币，1 易币等于 1 元。大师挣到的易币可以提现。'],
        ]}
      />
    </Page>
  );
}

const styles = StyleSheet.create({
  sign: {alignItems: 'center', paddingTop: 36, paddingBottom: 16},
  name: {marginTop: 14, fontSize: type.title, fontWeight: '600', color: colours.ink},
  version: {marginTop: 4, fontSize: type.side, color: colours.faint},
});
