/*
 * Renders a single text, the letter x, and takes no props.
 */
import {Text} from 'react-native';
export default function P() {
  return <Text>x</Text>;
}
