/*
 * Draws the press controls and a small paged scroller together, so that their looks and their
 * answer to a press can be tried by hand. Only the star and the agreement box change state kept
 * here: each gets its value as a prop and reports a press, on which the component flips the value
 * and passes it down again. The other controls have an empty handler or none. The groups are set
 * out by a local helper that wraps on a narrow screen.
 */
import {type ReactNode, useState} from 'react';
import {View} from 'react-native';
import {AdaptorText} from '../AdaptorText.tsx';
import {GradientPress} from '../press/GradientPress.tsx';
import {CheckBox} from '../CheckBox.tsx';
import {CheckImageButton} from '../press/CheckImageButton.tsx';
import {ExButton} from '../press/ExButton.tsx';
import {FrequencyControlButton} from '../press/FrequencyControlButton.tsx';
import {PrimaryButton} from '../press/PrimaryButton.tsx';
import {RadioButton} from '../press/RadioButton.tsx';
import {ScrollView} from '../base/ScrollView.tsx';
import {SplitLine} from '../base/SplitLine.tsx';
import {Card} from '../Card.tsx';

export function BaseButtons() {
  // Starts true so that the star opens in its selected style. A press flips only this flag:
  // `selectedSum` stays 12345 either way.
  const [liked, setLiked] = useState(true);
  // Belongs to the first box alone. The indeterminate one has an empty `onClick`, so a press on it
  // changes nothing here.
  const [checked, setChecked] = useState(true);
  return (
    <>
      <Card>
        <Line>
          <GradientPress colors={['#2F86FF', '#128adc']} style={{width: 120, height: 44, borderRadius: 22}}>
            <AdaptorText style={{color: '#fff'}}>渐变</AdaptorText>
          </GradientPress>
          <FrequencyControlButton>
            <AdaptorText>连点会被拦住</AdaptorText>
          </FrequencyControlButton>
        </Line>
        <SplitLine lineHeight={1} color="#D6D6DA" />
        <Line>
          <PrimaryButton selected>年</PrimaryButton>
          <PrimaryButton>月</PrimaryButton>
          <RadioButton value aria-label="一" />
          <RadioButton aria-label="二" />
          <CheckImageButton
            image="public/img/star.png"
            imageStyle={{width: 24, height: 24}}
            imageSelectedStyle={{width: 24, height: 24, tintColor: '#FF9800'}}
            text="收藏"
            textStyle={{fontSize: 12}}
            checked={liked}
            selectedSum={12345}
            onPress={() => setLiked(!liked)}
          />
        </Line>
        <Line>
          <CheckBox isChecked={checked} rightText="已阅读并同意" onClick={() => setChecked(!checked)} />
          <CheckBox isIndeterminate onClick={() => {}} aria-label="部分选中" />
        </Line>
        <ExButton left text right onPress={() => {}} />
        <ExButton
          text
          textValue="登录"
          exStyle={{height: 40, flexDirection: 'row', marginTop: 12}}
          onPress={() => {}}
        />
      </Card>
      <View style={{height: 120, marginTop: 12, backgroundColor: '#fff'}}>
        <ScrollView initialPage={1}>
          {['一', '二', '三'].map(page => (
            <AdaptorText key={page} style={{textAlign: 'center', marginTop: 24}}>
              第{page}页
            </AdaptorText>
          ))}
        </ScrollView>
      </View>
    </>
  );
}

/**
 * Sets its children in a row, 16 apart, and moves those that don't fit onto a further line. It may
 * stand below `BaseButtons` because it is read only on render, after the module has been
 * evaluated; using it while the module loads would throw.
 */
const Line = ({children}: {children: ReactNode}) => (
  <View style={{flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', gap: 16, marginVertical: 8}}>
    {children}
  </View>
);
