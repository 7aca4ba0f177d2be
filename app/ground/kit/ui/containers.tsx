/*
 * Makes small layout views for rows, columns and centring, each from a fixed style given to one
 * factory.
 */
import type {Ref} from 'react';
import {View, type ViewProps, type ViewStyle} from 'react-native';

/**
 * The ref arrives among the other props and reaches the View with them.
 */
type Props = ViewProps & {ref?: Ref<React.ComponentRef<typeof View>>};

/** A view with a layout of its own, over which the caller's style is laid. */
const container = (layout: ViewStyle) =>
  function Container({style, ...props}: Props) {
    // The later style wins, key by key: a Row given flexDirection 'column' becomes a column, while
    // keys that the caller omits keep the layout's value.
    return <View {...props} style={[layout, style]} />;
  };

export const Row = container({flexDirection: 'row'});
export const Column = container({flexDirection: 'column'});
export const Center = container({alignItems: 'center', justifyContent: 'center'});
export const ColumnAlignCenter = container({flexDirection: 'column', alignItems: 'center'});
export const RowAlignCenter = container({flexDirection: 'row', alignItems: 'center'});
export const RowCenter = container({flexDirection: 'row', alignItems: 'center', justifyContent: 'center'});
export const RowEndAlignCenter = container({flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end'});
/**
 * Sets no alignItems, so children without a height stretch to that of the row.
 */
export const RowBetween = container({flexDirection: 'row', justifyContent: 'space-between'});
export const RowBetweenAlignCenter = container({
  flexDirection: 'row',
  alignItems: 'center',
  justifyContent: 'space-between',
});
export const RowEvenlyAlignCenter = container({
  flexDirection: 'row',
  alignItems: 'center',
  justifyContent: 'space-evenly',
});
