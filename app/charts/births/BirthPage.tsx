/*
 * Collects what a birth chart is cast from and leaves the state and the casting to one BirthForm,
 * held for as long as the page is mounted. The fields and switches show that form's values and
 * write back through its methods, and the observer redraws the page when a value it read changes.
 * The form's type sets the title and decides whether a second person can be added.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {Menu} from '../../ground/kit/Menu.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Segments} from '../../ground/kit/Segments.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {space} from '../../ground/skins/look.ts';
import {getSetting, LATE_ZI} from '../../ground/account/index.ts';
import {CHART_KEPT, PaiPanTypeId} from '../paipan/index.ts';
import {BirthForm} from './BirthForm.ts';
import {PersonFields} from './person/index.ts';
import {QuestionField} from '../inputs/index.ts';

/**
 * The order must match the names given to Segments, since only the index passes between the two:
 * index 0 is bz under 四柱八字, index 1 is zw under 紫微斗数.
 */
const TYPES: number[] = [PaiPanTypeId.bz, PaiPanTypeId.zw];

/**
 * Handed to BirthForm only when the page was opened with `keeps`. It leaves this page first and
 * then sends the chart's pid to whoever listens for CHART_KEPT.
 */
function goOnChoosing(pid: number) {
  router.goBack();
  emitter.emit(CHART_KEPT, pid);
}

/** Draws up charts of a birth: four pillars, or the twelve palaces. */
export const BirthPage = observer(function BirthPage() {
  // The page may be opened without parameters, so the empty object keeps the destructuring from
  // throwing.
  const {paiPanTypeId, keeps} = usePageData<'birthPage'>() ?? {};
  // The initialiser runs once, so redraws keep what the user has entered, and later changes of the
  // parameters don't reach the form. Its methods are passed on as bare functions below and must
  // work without their object.
  const [form] = useState(() => new BirthForm(paiPanTypeId, keeps ? goOnChoosing : undefined));
  useEffect(() => {
    // The setting arrives after the first render. Only the value 1 turns the switch on; anything
    // else leaves the form as it is.
    void getSetting(LATE_ZI).then(value => value === 1 && form.useLateZi(true));
  }, [form]);
  const isBazi = form.type === PaiPanTypeId.bz;
  return (
    <Page
      title={isBazi ? '八字排盘' : '紫微排盘'}
      right={<Menu rows={[{text: '真太阳时是什么', onPress: () => void gotoCheck('explain')}]} />}
      footer={<Button onPress={form.cast}>开始排盘</Button>}
    >
      <View style={styles.types}>
        <Segments
          onGround
          names={['四柱八字', '紫微斗数']}
          chosen={TYPES.indexOf(form.type)}
          onChoose={index => form.setType(TYPES[index])}
        />
      </View>
      {form.ownBirth && (
        <Rows>
          <Row title="用我的生辰" note={form.ownBirth} onPress={form.takeOwn} />
        </Rows>
      )}
      {form.people.map((person, index) => (
        <PersonFields
          key={index}
          person={person}
          isSecond={index > 0}
          onChange={given => form.change(person, given)}
          fault={field => form.fault(person, field)}
        />
      ))}
      <Rows>
        <Row
          title="真太阳时"
          note={form.isInSummerTime ? '按出生地换算，并扣除那年的夏令时' : '按出生地的经度换算'}
          on={form.isUseSunTime}
          onToggle={form.useSunTime}
        />
        {form.isAroundMidnight && (
          <Row title="晚子时算当天" note="关掉时，23 点起算第二天" on={form.isyeziShi} onToggle={form.useLateZi} />
        )}
        {isBazi && <Row title="合盘" note="两个人的八字放在一起看" on={!!form.other} onToggle={form.withOther} />}
      </Rows>
      <Card>
        <QuestionField placeholder="想问什么事？可以不写" value={form.question} onChangeText={form.setQuestion} />
      </Card>
    </Page>
  );
});

const styles = StyleSheet.create({types: {alignItems: 'center', paddingTop: space.margin}});
