import {StyleSheet, View} from 'react-native';

/** So that what lies below the figure stays where it is. */
export const FigureWaiting = () => <View style={styles.waiting} />;

const styles = StyleSheet.create({waiting: {height: 366}});
