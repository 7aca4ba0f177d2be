/*
 * Shows the levels of a master one at a time, with their rights, their exam and its price, and
 * offers the one step that fits the user's standing. The loaded reply goes to Levels, which keeps
 * the chosen place and works out whether that level is held or its exam already begun; WayTo turns
 * these answers into the footer's button. When exams or the admission change while the page is
 * open, the data is loaded again through the again callback.
 */
import Check from 'lucide-react-native/icons/check';
import Lock from 'lucide-react-native/icons/lock';
import {observer} from 'mobx-react-lite';
import {useEffect, useEffectEvent, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {Chips} from '../../ground/kit/Chips.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {Figure, Tiles} from '../../ground/kit/Tiles.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {levelText} from '../../ground/kit/person/Avatar.tsx';
import {userZyDataStore} from '../../ground/account/index.ts';
import {useSheets} from './useSheets.ts';
import {levelRemindStore} from './LevelRemindStore.ts';
import {LevelSeal} from './LevelSeal.tsx';

type Levels = Reply<'userLevel', 'getLevelsByType'>;
type Level = Levels['levelList'][number];

/** 初级, 中级: what tells one from the other. */
const nameOf = ({name}: Level) => levelText({levelName: name})!.replace('咨询师', '');

/** What each level brings, and how one gets there. Nobody has to take them one by one. */
export function LevelsPage() {
  // Opening this page counts as having looked at the new level, whether or not the levels load.
  // The empty list of dependencies makes it run on mount and not at each render.
  useEffect(() => levelRemindStore.seen(), []);
  return (
    <LoadedPage fresh load={() => ask('userLevel', 'getLevelsByType')} title="大师等级">
      {(levels, again) => <Levels levels={levels} again={again} />}
    </LoadedPage>
  );
}

const Levels = observer(function Levels({levels, again}: {levels: Levels; again(): Promise<void>}) {
  // current is the number of the user's level, with 0 for none, while haveLevels lists the numbers
  // of those held. The two can differ, since levels may be skipped: somebody at 3 need not hold 2.
  const {current, haveLevels, isFirstLevelExam, begunExam, levelList} = levels;
  // An exam that was begun, paid or handed in changes what the next one costs, and what is offered.
  const sheets = useSheets();
  // A user who passes the papers of the entrance gets the first level with their admission.
  const standing = `${sheets} ${userZyDataStore.userZyData?.isNewEnterState}`;
  // Keeps the standing from the first render, the one the loaded data belongs to. It is never set
  // again, so it serves as the mark to compare with: "0 undefined" against "1 undefined" means
  // that a sheet has changed since.
  const [asked] = useState(standing);
  // Wrapped so that the effect calls the latest again without depending on it. As a dependency, a
  // new function from the parent's render would start another load.
  const look = useEffectEvent(again);
  useEffect(() => void (standing !== asked && look()), [standing, asked]);
  // Opens at the level after the current one, as index and number differ by one: current 2 gives
  // index 2, which is level 3. At the top, 6 of 6, Math.min holds it at index 5. This relies on
  // levelList being in order from level 1, as does levelList[from - 1] below.
  const [place, choose] = useState(() => Math.min(current, levelList.length - 1));
  const level = levelList[place];
  const isHeld = haveLevels.includes(level.level);
  const {exam, rights} = level;
  // The check for undefined is needed: a level without an exam has no examId either, and two
  // undefined values would count as equal and mark it as begun.
  const isBegun = begunExam !== undefined && exam?.examId === begunExam;
  // The price is shown for levels not held yet. A begun exam and the first one both show 0 beside
  // the usual price, and the begun one wins when choosing the words.
  return (
    <Page
      title="大师等级"
      right={<TitleButton onPress={() => void gotoCheck('certificationRecordPage')}>认证记录</TitleButton>}
      footer={<WayTo {...{level, isHeld, isBegun}} isAbove={level.level > current} isFree={isFirstLevelExam} />}
    >
      <Chips oneLine onGround names={levelList.map(nameOf)} chosen={place} onChoose={choose} />
      <View style={styles.head}>
        <LevelSeal level={level.level} size={64} />
        <View style={styles.names}>
          <AdaptorText role="heading" style={styles.name}>
            {level.name}
          </AdaptorText>
          <AdaptorText style={styles.note}>
            {level.level === current ? '您现在的等级' : isHeld ? '已经取得' : '还没有取得'}
          </AdaptorText>
        </View>
      </View>
      <Rows>
        {rights.map(({name, note, from, isHeld: isGiven}) => (
          <Row
            key={name}
            title={name}
            note={note}
            icon={
              <View style={styles.sign}>
                <Sign
                  icon={isGiven ? Check : Lock}
                  size={20}
                  color={isGiven ? colours.accentStrong : colours.outline}
                />
              </View>
            }
            value={isGiven ? undefined : `${nameOf(levelList[from - 1])}起`}
          />
        ))}
      </Rows>
      {exam && (
        <Card title="认证方式">
          <Tiles>
            <Figure value={exam.time} unit=" 分钟" label="答题时间" />
            <Figure value={exam.count} unit=" 题" label={exam.count > 5 ? '含 2 道断卦' : '完整解读'} />
            <Figure value={exam.passMark} unit=" 分" label="通过" />
            <Figure value={exam.number} unit=" 次" label="每 30 天" />
          </Tiles>
          {!isHeld && (
            <View style={styles.price}>
              <AdaptorText style={styles.note}>
                {isBegun ? '这次考试不用再付费' : isFirstLevelExam ? '首次认证免费' : '认证费用'}
              </AdaptorText>
              {isBegun || isFirstLevelExam ? (
                <Price yuan={0} was={exam.primaryMoney} size={type.title} />
              ) : (
                <Price yuan={exam.primaryMoney} size={type.title} />
              )}
            </View>
          )}
        </Card>
      )}
      {current > 0 && (
        <Rows>
          <Row title="我的经验" onPress={() => void gotoCheck('experienceRecordPage')} />
        </Rows>
      )}
      <AdaptorText style={styles.foot}>不必逐级认证，有把握可以直接考更高的等级。</AdaptorText>
    </Page>
  );
});

type WayProps = {level: Level; isHeld: boolean; isBegun: boolean; isAbove: boolean; isFree: boolean};

/**
 * The order of the cases matters. A held level leads to its certificate even when it is lower than
 * the current one, and a level without an exam leads to the entrance papers before heights are
 * compared.
 */
function WayTo({level, isHeld, isBegun, isAbove, isFree}: WayProps) {
  if (isHeld) {
    const data = {level: level.level};
    return <Button onPress={() => void gotoCheck('certificatePage', undefined, data)}>查看证书</Button>;
  }
  // From here on the level isn't held. Having no exam of its own marks the level that comes with
  // the admission.
  const {exam} = level;
  if (!exam) return <Button onPress={() => void gotoCheck('startExamPage')}>参加入驻考核</Button>;
  // A lower level that was skipped can't be taken afterwards: with current 3 and no certificate
  // for 2, level 2 shows this disabled button.
  if (!isAbove) return <Button disabled>您已经取得更高的等级</Button>;
  // Begun or not, the button opens the same page with the same examId; only the words differ.
  return (
    <Button onPress={() => void gotoCheck('levelExamPage', undefined, {examId: exam.examId})}>
      {isBegun ? '开始考试' : `参加${nameOf(level)}认证${isFree ? '（免费）' : ''}`}
    </Button>
  );
}

/**
 * In price only the top border has a width, so the colour draws a single line between the figures
 * and the cost.
 */
const styles = StyleSheet.create({
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    marginHorizontal: space.margin,
    padding: space.padding,
    borderRadius: space.radius,
    backgroundColor: colours.card,
  },
  sign: {flexShrink: 0},
  names: {flex: 1, gap: 2},
  name: {fontSize: type.title, lineHeight: 26, fontWeight: '600', color: colours.ink},
  note: {fontSize: type.side, lineHeight: 20, color: colours.soft},
  price: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginTop: 16,
    paddingTop: 12,
    borderTopWidth: 1,
    borderColor: colours.hairline,
  },
  foot: {margin: space.margin, fontSize: type.side, textAlign: 'center', color: colours.soft},
});
