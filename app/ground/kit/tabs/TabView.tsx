import {View, type ViewProps} from 'react-native';

/** A page of a pager that can be left out. */
export const TabView = ({hide, ...props}: ViewProps & {hide?: boolean}) => (hide ? null : <View {...props} />);
