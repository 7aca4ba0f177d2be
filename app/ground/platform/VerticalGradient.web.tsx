import {View, type ViewProps, type ViewStyle} from 'react-native';

type Props = ViewProps & {stops: readonly [colour: string, place: number][]};

export function VerticalGradient({stops, style, ...rest}: Props) {
  const list = stops.map(([colour, place]) => `${colour} ${place * 100}%`);
  return <View style={[style, {backgroundImage: `linear-gradient(${list})`} as ViewStyle]} {...rest} />;
}
