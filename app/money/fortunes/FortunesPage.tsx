/*
 * Lists the kinds of report in the order of kinds, each with its price or a mark that it is free.
 * One reply brings the prices, the kinds whose free reading is spent, and what is left of each. A
 * press goes through open, which may show a notice in place of the form.
 */
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Rows} from '../../ground/kit/Card.tsx';
import {showCustomConfirm} from '../../ground/kit/Confirm.tsx';
import {Disc} from '../../ground/kit/Disc.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {WaitingRows} from '../../ground/kit/Waiting.tsx';
import {ask} from '../../ground/network/ask.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {unmentioned} from '../../ground/shell/unmentioned.ts';
import {colours, type} from '../../ground/skins/look.ts';
import type {FortuneKind} from './FortuneForm.ts';
import {kinds} from './kinds.ts';

/** The four reports, with what each costs this user. */
export const FortunesPage = () => (
  <Page title="运势报告" right={<TitleButton onPress={() => void gotoCheck('myReportPage')}>我的报告</TitleButton>}>
    {/* A user who comes back may have used a free one. */}
    <Loaded fresh load={() => ask('vipAction', 'getReportSurplus')} waiting={<WaitingRows />}>
      {({prices, spent, ...surplus}) => (
        <Rows>
          {(Object.keys(kinds) as FortuneKind[]).map(kind => (
            <Row
              key={kind}
              icon={<Disc icon={kinds[kind].icon} kind="gold" />}
              title={kinds[kind].title}
              note={kinds[kind].note}
              value={
                surplus[kind] ? <AdaptorText style={styles.free}>会员免费</AdaptorText> : <Price coins={prices[kind]} />
              }
              onPress={() => void open(kind, spent.includes(kind))}
            />
          ))}
        </Rows>
      )}
    </Loaded>
  </Page>
);

/** A member whose free reading is used up is told so once, before a price surprises them. */
async function open(kind: FortuneKind, isSpent: boolean) {
  // Without a user id there is nobody to remember the notice for, so it is passed over and
  // gotoCheck takes the press.
  const userId = currentLogin.userId();
  // isSpent is tested first, so unmentioned isn't asked about a kind that still has its free
  // reading. The kind is part of the key, so a notice about 'year' doesn't silence the one about
  // 'name'. The press that shows the notice ends here; the form opens on a later one, when
  // unmentioned gives an empty list.
  if (isSpent && userId && (await unmentioned(`freeReading ${kind}`, userId, [1])).length)
    return showCustomConfirm({
      title: '提示',
      content: '会员免费测算已使用，可付费再次测算，续费会员可获得免费测算机会哦~',
      btnSource: [{text: '我知道了'}],
    });
  // The kind travels as page data and decides which fields the form shows.
  await gotoCheck('fortuneFormPage', undefined, {kind});
}

const styles = StyleSheet.create({free: {fontSize: type.text, fontWeight: '600', color: colours.gold}});
