/*
 * Draws the upper part of a person's page as separate cards: who they are with their counts, the
 * subjects they are good at, and the thanks they have received. The cards keep no state and work
 * from the loaded user alone. Whether masterLevel is present picks the set of figures, and isOwn
 * decides much of what can be pressed: owners reach their own lists and settings, visitors get the
 * follow button. The cards for strengths and thanks vanish when they have nothing to say.
 */
import {StyleSheet, View} from 'react-native';
import {getNumText} from '../../charts/paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {Line} from '../../ground/kit/Line.tsx';
import {inFront, Press} from '../../ground/kit/Press.tsx';
import {SectionHead} from '../../ground/kit/SectionHead.tsx';
import {Figure, Tiles} from '../../ground/kit/Tiles.tsx';
import {monthsSince} from '../../ground/shell/dates.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {AttentionButton} from '../../people/relations/index.ts';
import {Avatar, LevelIcon, levelText, VipLogo} from '../../ground/kit/person/Avatar.tsx';
import {GenderSign} from '../../ground/kit/person/GenderSign.tsx';
import {FoldedText} from '../../ground/kit/FoldedText.tsx';
import {wholeWords} from '../../ground/kit/webStyle.ts';
import type {UserData} from './UserPageStore.ts';

/**
 * False doesn't prove that a visitor is looking: UserDataPage also passes it to UserHead and
 * GoodAt for the owner while isPictured is set.
 */
type Props = {user: UserData; isOwn: boolean};

/** Shows who somebody is, and the counts that matter. */
export function UserHead({user, isOwn}: Props) {
  // Its presence, not its number, makes somebody a master here. Level 0 still brings the master's
  // figures, though no certificate.
  const {masterLevel} = user.userLevel;
  // Uses || so that an empty profile gives way to the biography, too. If both are empty, a
  // master's visitors read that there is no introduction yet, and the master gets a link for
  // writing one.
  const introduction = user.userProfile?.profile || user.biography;
  // Status 1 is waiting and 2 is rejected, as the texts below tell the user. A missing profile or
  // another status shows neither line.
  const isWaiting = user.userProfile?.examineStatus === 1;
  const isRejected = user.userProfile?.examineStatus === 2;
  return (
    <Card>
      <View style={styles.person}>
        <Avatar source={user.avatar} name={user.name} size={60} emblem={user.emblem} />
        <View style={styles.names}>
          <View style={styles.line}>
            <AdaptorText asWritten role="heading" numberOfLines={2} style={styles.name}>
              {user.name}
            </AdaptorText>
            <GenderSign gender={user.gender} />
            <VipLogo userVip={user.userVip} />
          </View>
          <Line style={styles.line}>
            {user.isOnLine && <AdaptorText style={[styles.side, {color: colours.accentStrong}]}>在线</AdaptorText>}
            {!user.invalid && <AdaptorText style={styles.side}>{joined(user)}</AdaptorText>}
          </Line>
        </View>
        {!isOwn && !user.invalid && <AttentionButton userId={user.id} />}
      </View>
      <Line style={styles.standing}>
        {masterLevel && <Level level={masterLevel} user={user} isOwn={isOwn} />}
        {user.rank && (
          <Press role="link" reach={3} style={[styles.mark, styles.rank]} onPress={() => void gotoCheck('rankPage')}>
            <AdaptorText style={styles.rankText}>
              {user.rank.rank.rankTypeName} NO.{user.rank.rankNum}
            </AdaptorText>
          </Press>
        )}
        {isOwn && (
          <Press reach={3} style={styles.mark} onPress={() => void gotoCheck('honestPointPage')}>
            <AdaptorText style={styles.side}>诚信分 {user.honestPoint}</AdaptorText>
          </Press>
        )}
      </Line>
      {introduction ? (
        <View style={styles.introduction}>
          <FoldedText text={introduction} lines={4} />
        </View>
      ) : (
        !isOwn && masterLevel && <AdaptorText style={[styles.side, styles.introduction]}>TA 还没有写简介</AdaptorText>
      )}
      {!introduction && isOwn && masterLevel && (
        <Press reach={12} style={styles.missing} onPress={() => void gotoCheck('personProfilePage')}>
          <AdaptorText style={[styles.side, {color: colours.accentStrong}]}>
            写一段简介，求测人选大师时会先看它
          </AdaptorText>
        </Press>
      )}
      {isWaiting && <AdaptorText style={styles.side}>新的简介在审核，通过后大家才能看到</AdaptorText>}
      {isRejected && <AdaptorText style={[styles.side, styles.rejected]}>简介没有通过审核，请修改</AdaptorText>}
      <View style={styles.figures}>
        <Tiles>{masterLevel ? masterFigures(user, isOwn) : plainFigures(user, isOwn)}</Tiles>
      </View>
    </Card>
  );
}

type LevelProps = Props & {level: NonNullable<UserData['userLevel']['masterLevel']>};

/** Leads to the certificate. A user without one sees how to get it. */
function Level({level, user, isOwn}: LevelProps) {
  const isCertified = level.level > 0;
  const icon = <LevelIcon userLevel={level} />;
  // Level 0 gives a visitor the bare icon, as there is no certificate to open, while the owner
  // gets a link to levelProloguePage. From 1 on, both can open the certificate.
  if (!isCertified && !isOwn) return icon;
  // Owners open their certificate without an id; for visitors the id says whose it is. The press
  // handler swallows a failed opening, since nothing waits for it.
  const open = () =>
    isCertified
      ? gotoCheck('certificatePage', undefined, isOwn ? {} : {userId: user.id})
      : gotoCheck('levelProloguePage');
  return (
    <Press
      // Shared pictures leave buttons out.
      role="link"
      reach={3}
      aria-label={`${levelText(level)} · ${isCertified ? '查看大师证书' : '查看大师等级'}`}
      style={styles.mark}
      onPress={() => void open().catch(() => {})}
    >
      {icon}
    </Press>
  );
}

function joined({passTime}: UserData) {
  const months = monthsSince(passTime);
  // Months are shown up to 11 and full years after that: 0 reads as 1 month, 12 as 1 year, and 30
  // as 2 years, because 2.5 is rounded down.
  return months < 12 ? `加入 ${Math.max(1, months)} 个月` : `加入 ${Math.floor(months / 12)} 年`;
}

/**
 * An undefined accuracy hasn't been counted yet and gets words without a percent sign, whereas 0
 * is a real result and reads 0.0. The number is already a percentage, so 87.5 stays 87.5; accRate
 * in GoodAt is a fraction and has to be multiplied.
 */
const masterFigures = (user: UserData, isOwn: boolean) => [
  <Figure
    key="accuracy"
    value={user.accuracy === undefined ? '统计中' : user.accuracy.toFixed(1)}
    unit={user.accuracy === undefined ? undefined : '%'}
    label="准确率"
  />,
  <Figure key="thanks" value={getNumText(user.zun)} label="感谢" />,
  <Figure key="charts" value={getNumText(user.repPanNum)} label="解读" />,
  <Fans key="fans" user={user} isOwn={isOwn} />,
];

/** The figures of a deleted account aren't shown. */
const countOf = ({invalid}: UserData, count: number) => (invalid ? '--' : getNumText(count));

/**
 * Each count goes through countOf, so a deleted account shows dashes throughout. React needs the
 * key on the outermost element of an entry, which is why it sits on Opens and not on the Figure
 * inside.
 */
const plainFigures = (user: UserData, isOwn: boolean) => [
  <Figure key="questions" value={countOf(user, user.questions)} label="提问" />,
  <Figure key="charts" value={countOf(user, user.repPanNum)} label="解读" />,
  <Opens key="follows" page={isOwn ? 'AttentionPage' : undefined}>
    <Figure value={countOf(user, user.attentions)} label="关注" />
  </Opens>,
  <Fans key="fans" user={user} isOwn={isOwn} />,
];

/**
 * Used in both sets of figures. For visitors the page is undefined, and Opens returns the bare
 * figure without a press area.
 */
const Fans = ({user, isOwn}: Props) => (
  <Opens page={isOwn ? 'FansPage' : undefined}>
    <Figure value={countOf(user, user.fans)} label="粉丝" />
  </Opens>
);

/** Only the owner of a page can open the lists of their people. */
const Opens = ({page, children}: {page?: 'FansPage' | 'AttentionPage'; children: React.ReactElement}) =>
  page ? <Press onPress={() => void gotoCheck(page)}>{children}</Press> : children;

/**
 * How many subjects stand side by side. They share one row in equal parts, so a larger number
 * makes each of them narrower.
 */
const ROOM = 3;

/** The subjects in which somebody is right most often. Until that has been counted, those that they want to be asked about. */
export function GoodAt({user, isOwn}: Props) {
  const {userAdvantage, userGoodType, workYear, id} = user;
  // An empty list joins to an empty text, which counts as no wish in the checks below.
  const wants = userGoodType.map(({name}) => name).join('、');
  // One of the three is enough for a card: 5 years of work alone give the line about the years,
  // with no rates above it.
  if (!userAdvantage.length && !wants && !workYear) return null;
  // Owners see their own rates on typeAccRatePage, visitors those of this person by id. The link
  // is offered only when at least one rate has been counted.
  const showAll = () =>
    void (isOwn ? gotoCheck('typeAccRatePage') : gotoCheck('userAdvantagePage', undefined, {userId: id})).catch(
      () => {},
    );
  // The first three subjects are taken in the order in which they arrive; nothing is sorted here.
  // An accRate of 0.856 is shown as 86%. In the last line, filter drops a missing part, so the dot
  // appears only between two.
  return (
    <Card>
      <SectionHead title="擅长" more="各类准确率" onMore={userAdvantage.length ? showAll : undefined} />
      <View style={styles.strengths}>
        {userAdvantage.slice(0, ROOM).map(({id: type1, name, accRate, repPanNum}) => (
          <View key={type1} style={styles.strength}>
            <AdaptorText style={[styles.side, wholeWords]}>{name}</AdaptorText>
            <AdaptorText style={styles.rate}>{Math.round(accRate * 100)}%</AdaptorText>
            <AdaptorText numberOfLines={2} style={styles.side}>
              {getNumText(repPanNum)} 卦
            </AdaptorText>
          </View>
        ))}
      </View>
      {(wants || workYear) && (
        <AdaptorText style={styles.wants}>
          {[workYear && `从业 ${workYear} 年`, wants && `欢迎来问：${wants}`].filter(Boolean).join(' · ')}
        </AdaptorText>
      )}
    </Card>
  );
}

/** What people have thanked them for. */
export function Thanked({user: {userLabel}}: {user: UserData}) {
  // Without labels there is no card, rather than a heading above an empty space.
  if (!userLabel.length) return null;
  return (
    <Card>
      <SectionHead title="收到的感谢" />
      <View style={styles.labels}>
        {userLabel.map(({id, name, thanks}) => (
          <AdaptorText key={id} style={styles.label}>
            {name} <AdaptorText style={styles.count}>{getNumText(thanks)}</AdaptorText>
          </AdaptorText>
        ))}
      </View>
    </Card>
  );
}

/**
 * The label is a Text with a background of its own, which follows the round corners on iOS only
 * with overflow hidden. The flex of strength gives two or three subjects equal widths, whatever
 * the length of their names.
 */
const styles = StyleSheet.create({
  introduction: {marginTop: 14},
  person: {...inFront, flexDirection: 'row', alignItems: 'center', gap: 12},
  names: {flex: 1, gap: 4},
  line: {flexDirection: 'row', alignItems: 'center', columnGap: 6},
  standing: {columnGap: 8, rowGap: 20, marginTop: 12},
  name: {flexShrink: 1, fontSize: type.title, lineHeight: 24, fontWeight: '600', color: colours.ink},
  side: {flexShrink: 1, fontSize: type.side, lineHeight: 18, color: colours.soft},
  mark: {minHeight: 24},
  rank: {maxWidth: '100%', paddingHorizontal: 8, borderRadius: 12, backgroundColor: colours.goldSoft},
  rankText: {fontSize: type.caption, lineHeight: 20, fontWeight: '600', color: colours.gold},
  rejected: {color: colours.red},
  missing: {alignSelf: 'flex-start', marginTop: 14},
  figures: {marginTop: 18},
  strengths: {flexDirection: 'row', gap: 8, marginTop: 12},
  strength: {flex: 1, gap: 2, padding: 12, borderRadius: 8, backgroundColor: colours.ground},
  // Keeps all rates on one height, also beside a name that takes two lines.
  rate: {
    marginTop: 'auto',
    fontSize: type.title,
    lineHeight: 26,
    fontWeight: '600',
    color: colours.ink,
    fontVariant: ['tabular-nums'],
  },
  wants: {marginTop: 12, fontSize: type.side, lineHeight: 20, color: colours.soft, ...wholeWords},
  labels: {flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 12},
  label: {
    paddingHorizontal: 12,
    paddingVertical: 6,
    borderRadius: 16,
    overflow: 'hidden',
    fontSize: type.side,
    lineHeight: 20,
    color: colours.gold,
    backgroundColor: colours.goldSoft,
  },
  count: {fontWeight: '600'},
});
