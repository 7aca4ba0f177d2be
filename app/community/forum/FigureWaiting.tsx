import {StyleSheet, View} from 'react-native';

/** Keeps the parts below the figure where they are. */
export const FigureWaiting = () => <View style={styles.waiting} />;

const styles = StyleSheet.create({waiting: {height: 366}});
