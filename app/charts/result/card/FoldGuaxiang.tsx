import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {Animated, type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';
import {isBzPaiPan, isLyPaiPan, isXsPaiPan, type PaiPanPage} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {Card} from '../../../ground/kit/Card.tsx';
import {PicturesView} from '../../../ground/kit/PicturesView.tsx';
import {Press} from '../../../ground/kit/Press.tsx';
import {PrivateComponent} from '../../../ground/kit/PrivateComponent.ts';
import {Sign} from '../../../ground/kit/Sign.tsx';
import {getScreenWidth} from '../../../ground/shell/screen.ts';
import {colours, space, type} from '../../../ground/skins/look.ts';
import {BzMingzhuInfo} from '../BzMingzhuInfo.tsx';
import {LyGuaxiang} from '../guaxiang/LyGuaxiang.tsx';
import {FoldGuaxiang as PaipanInfo} from '../info/FoldGuaxiang.tsx';
import {OfferLabel} from '../OfferLabel.tsx';
import {UserInfo} from '../UserInfo.tsx';
import {FoldGuaxiangAction} from './foldGuaxiangAction.ts';

/** A chart of any type. */
export type FoldData = PaiPanPage & {
  /** A four-pillars chart of two people */
  isHePan?: boolean;
};

type Props = {
  data: FoldData;
  /** Of the chart, until it has been measured. */
  height?: number;
  userInfoContentStyle?: StyleProp<ViewStyle>;
  /** Keeps the card's action, for owners that need the chart unfolded. */
  action?: FoldGuaxiangAction;
};

/** A whole chart in a card that folds: closed it tells whose chart it is and what was asked. */
export const FoldGuaxiang = observer(function FoldGuaxiang({data, height = 400, ...props}: Props) {
  const [action] = useState(() => props.action ?? new FoldGuaxiangAction());
  const [full, setFull] = useState(height);
  useEffect(() => action.firstShow(), [action]);
  const {paipan, isHideGZInfo} = data;
  const {showGuaxiang, showAnim2} = action;
  // The header of an open six-line chart says it again.
  const showsQuestion = !showGuaxiang || !isLyPaiPan(paipan.paiPanTypeId);
  return (
    <Card>
      <UserInfo paipan={paipan} isHideGZInfo={isHideGZInfo} contentStyle={props.userInfoContentStyle} />
      {showsQuestion && (
        <Animated.View style={{opacity: showGuaxiang ? 1 : action.showAnimTop}}>
          <AdaptorText numberOfLines={2} style={styles.question}>
            {paipan.desc || '未填写'}
          </AdaptorText>
        </Animated.View>
      )}
      <Animated.View
        aria-hidden={!showGuaxiang}
        style={[styles.body, {height: Animated.multiply(showAnim2, full), opacity: showAnim2}]}
      >
        <View style={styles.measured} onLayout={({nativeEvent}) => setFull(nativeEvent.layout.height)}>
          <Body data={data} />
        </View>
      </Animated.View>
      <Press
        aria-label={showGuaxiang ? '收起卦象' : '展开卦象'}
        aria-expanded={showGuaxiang}
        style={styles.fold}
        onPress={action._showorhideItems}
      >
        <Sign icon={showGuaxiang ? ChevronUp : ChevronDown} color={colours.faint} />
      </Press>
    </Card>
  );
});

function Body({data}: {data: FoldData}) {
  const {paipan, guaxiang, isHideGZInfo, isHePan} = data;
  const {paiPanTypeId, paipantype, offerState, offerAmount} = paipan;
  if (isLyPaiPan(paiPanTypeId)) {
    const isOffer = paipantype !== 1;
    return (
      <>
        <PaipanInfo paipan={paipan} guaxiang={guaxiang} isHideGZInfo={isHideGZInfo} corner={isOffer ? 48 : 0} />
        <OfferLabel
          isFolded
          paiPanType={paipantype}
          offerState={offerState}
          money={offerAmount}
          offerViewStyle={styles.offer}
        />
        <View style={styles.chart}>
          <LyGuaxiang Data={guaxiang} />
        </View>
      </>
    );
  }
  if (isBzPaiPan(paiPanTypeId)) {
    const Figure = PrivateComponent.GuaXiang;
    if (!Figure) return <AdaptorText style={styles.question}>请在私有初始化中设置卦象组件</AdaptorText>;
    return (
      <>
        {!isHePan && <BzMingzhuInfo data={data} />}
        <Figure data={data} />
      </>
    );
  }
  if (isXsPaiPan(paiPanTypeId)) {
    const {input1 = []} = paipan as {input1?: string[]};
    const width = getScreenWidth() - 2 * (space.margin + space.padding);
    return (
      <PicturesView
        sources={PicturesView.formatResource(input1, PicturesView.BROWSE_TYPE.PICTURE)}
        maxWidth={width}
        totalWidth={width}
        borderRadius={0}
        imageBorderStyle={styles.picture}
      />
    );
  }
  return null;
}

const styles = StyleSheet.create({
  question: {fontSize: type.body, fontWeight: '600', color: colours.ink},
  body: {overflow: 'hidden'},
  measured: {position: 'absolute', top: 0, left: 0, right: 0},
  chart: {marginTop: 12},
  offer: {position: 'absolute', top: 0, right: 0},
  picture: {borderWidth: 0.4, borderColor: '#e4e4e4'},
  fold: {alignItems: 'center', marginBottom: -12},
});
