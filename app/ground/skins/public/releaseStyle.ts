/*
 * Builds three groups of release styles from a few shared parts, with one accent colour that
 * depends on the theme. The public skin adds it for red and orange alone, as a function in its
 * source and not as finished styles. Sizes that depend on the screen are worked out anew with each
 * call.
 */
import {getScreenWidth} from '../../shell/screen.ts';
import {type Layout, layout} from '../entries.ts';

/**
 * The release pages of red and orange, until the chart business brings its own.
 * No page reads them.
 */
export function releaseStyle(theme: 'red' | 'orange') {
  // The parameter type admits two themes, so whatever isn't red is orange here.
  const accent = theme === 'red' ? '#f64a2f' : '#FFB90F';
  const reward = '#ff7043';
  // Read once per call, so styles already made keep their widths. On a screen of 400, the shares
  // 0.12, 0.18, 0.5 and 0.6 come to 48, 72, 200 and 240.
  const width = getScreenWidth();
  // A bare part, spread into other entries; layout is applied to the merged result.
  const centred: Layout = {alignItems: 'center', justifyContent: 'center'};
  const bar: Layout = {height: 40, flexDirection: 'row'};
  // Line height and height are both 40, which centres a single line in a bar of that height;
  // change them together. Five entries below share this one object.
  const text = layout({color: 'white', fontSize: 18, height: 40, lineHeight: 40, textAlign: 'center'});
  const square: Layout = {width: 30, height: 30};

  // Only orange gives textGray a height of 45; for red the condition is false, and spreading false
  // adds nothing.
  return {
    releasePageStyle: {
      topText: layout({color: 'white', fontSize: 13.5, textAlign: 'center'}),
      textBlue: layout({color: accent, fontSize: 23}),
      textGray: layout({color: '#adaaad', fontSize: 13, ...(theme === 'orange' && {height: 45})}),
      clauseText: layout({color: 'black', fontSize: 13}),
      releaseButtonTextView: layout({...centred, height: 40, borderRadius: 4, backgroundColor: accent}),
      releaseButtonText: layout({color: 'white', fontSize: 22, textAlign: 'center', marginTop: 3}),
      titleView: layout({height: 50, flexDirection: 'row', backgroundColor: accent}),
    },
    releaseButton: {
      secendLeftImgStyle: layout({...square, backgroundColor: accent}),
      rightViewStyleLunGua: layout({...centred, width: width * 0.12, backgroundColor: accent}),
      rightViewStyle: layout({...centred, width: width * 0.18, backgroundColor: accent}),
      exLongStyle: layout({...bar, width: width * 0.5, backgroundColor: accent}),
      textViewRightStyle: layout({...centred, width: width * 0.5, backgroundColor: accent}),
      textViewLongStyle: layout({...centred, width: 120, backgroundColor: accent}),
      leftImgStyle: layout({...square, backgroundColor: reward}),
      leftViewStyle: layout({...centred, width: width * 0.18, backgroundColor: reward}),
      textViewLeftStyle: layout({...centred, width: 120, backgroundColor: reward}),
      exShortStyle: layout({...bar, width: width * 0.5, backgroundColor: reward}),
      exLeftLongStyle: layout({...bar, width: width * 0.6, backgroundColor: reward}),
      rewardLeftImgStyle: layout({...square, backgroundColor: reward}),
      rewardViewStyle: layout({...bar, width: width * 0.5, backgroundColor: reward}),
      textLeftStyle: text,
      exShortRightStyle: text,
      longTextStyle: text,
      textRightStyle: text,
      rewardLeftTextStyle: text,
    },
    releaseResultPage: {
      textStyle: layout({color: 'white', fontSize: 22, textAlign: 'center'}),
      textViewStyle: layout({...centred, height: 40, borderRadius: 5, backgroundColor: accent}),
      resultTopText: layout({color: accent, fontSize: 19}),
    },
  };
}
