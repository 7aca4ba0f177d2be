/*
 * Shows the user's points, the rules behind them and the record of what changed them. Points and
 * records come from one request, and the records are left out when there are none. Each is shown
 * with its sign: 2 becomes +2, and -10 becomes −10, where the minus sign is written out and the
 * number itself turned positive.
 */
import {StyleSheet} from 'react-native';
import {timestampFormat} from '../../charts/paipan/index.ts';
import {ask} from '../../ground/network/ask.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {colours, type} from '../../ground/skins/look.ts';

/**
 * These are words only: the points are counted by the service, so another number here changes what
 * is told and not what is done. Each rule is also its own key in the list, so no two may read the
 * same.
 */
const rules = [
  '每个人一开始有 100 分。',
  '提问得到解读，14 天内一条也没有评价：扣 2 分。补上评价，就还给您。',
  '被举报并核实：扣 10 分。',
  '每次扣分 180 天后不再计算。',
  '第一次绑定手机号：恢复到 100 分。',
];

/** How far the user can be relied on, and why. */
export const HonestPointPage = () => (
  <Page title="诚信分">
    <Loaded load={() => ask('honestPoint', 'getHonestPoint')}>
      {({honestPoint, records}) => (
        <>
          <Card>
            <AdaptorText style={styles.points}>{honestPoint}</AdaptorText>
            {rules.map(rule => (
              <AdaptorText key={rule} style={styles.rule}>
                {rule}
              </AdaptorText>
            ))}
          </Card>
          {records.length > 0 && (
            <Rows>
              {records.map(({reason, points, at}) => (
                <Row
                  key={`${at} ${reason}`}
                  title={reason}
                  note={timestampFormat(at, true)}
                  value={points > 0 ? `+${points}` : `−${-points}`}
                />
              ))}
            </Rows>
          )}
        </>
      )}
    </Loaded>
  </Page>
);

const styles = StyleSheet.create({
  points: {marginBottom: 4, textAlign: 'center', fontSize: type.greeting, fontWeight: '600', color: colours.ink},
  rule: {marginTop: 8, fontSize: type.text, lineHeight: 22, color: colours.soft},
});
