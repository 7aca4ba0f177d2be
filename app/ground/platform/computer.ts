import {Platform} from 'react-native';

/** A browser whose user points with a mouse. Payment apps are on their phone. */
export const isComputer = () => Platform.OS === 'web' && matchMedia('(pointer: fine)').matches;
