/*
 * Draws a title bar with several entries on the right instead of one. It turns the list of entries
 * into the rightComponent of Title and leaves the rest of the bar to it.
 */
import type {ReactElement} from 'react';
import {AdaptorText} from '../AdaptorText.tsx';
import {PlainButton} from '../press/PlainButton.tsx';
import {Icon, type Picture} from './Icon.tsx';
import {type KitTitleProps, Title} from './Title.tsx';
import {type Overrides, sheet, useStyles} from './theme.ts';

const buttonStyles = sheet(theme => ({
  button_item: {paddingHorizontal: 10, height: '100%', alignItems: 'center', justifyContent: 'center'},
  button_icon: {width: 20, height: 20, tintColor: theme.title_color},
  button_text: {fontSize: 10, fontWeight: theme.regular, color: theme.text_l_color},
  onlyTextButtonText: {fontSize: 14, fontWeight: theme.regular, color: theme.title_color},
  textDisable: {opacity: 0.4},
}));

export type TitleButton = {
  icon?: Picture | ReactElement;
  text?: string;
  /** Names an entry without text for screen readers. */
  label?: string;
  onPress?(): void;
  /** True while the entry can't be pressed. */
  onDisable?(): boolean;
};

type Props = Omit<KitTitleProps, 'styles'> & {
  rightButtons: TitleButton[];
  /**
   * One object serves both sheets: the entries here read it, and it also reaches Title with the
   * other props.
   */
  styles?: KitTitleProps['styles'] & Overrides<keyof ReturnType<typeof buttonStyles>>;
};

export function TitleWithButtons({rightButtons, ...props}: Props) {
  const styles = useStyles(buttonStyles, props.styles);
  // The label falls back to the text, so an entry with only an icon needs a label to have a name.
  // onDisable is asked on each draw; a changed answer shows only when the bar is drawn again.
  const entry = ({icon, text, label = text, onPress, onDisable}: TitleButton, index: number) => {
    const disabled = onDisable?.() ?? false;
    return (
      // The entries are written out by the page and keep their places.
      <PlainButton key={index} style={styles.button_item} disabled={disabled} onPress={onPress} aria-label={label}>
        {icon && <Icon source={icon} style={styles.button_icon} />}
        {!!text && (
          <AdaptorText style={[icon ? styles.button_text : styles.onlyTextButtonText, disabled && styles.textDisable]}>
            {text}
          </AdaptorText>
        )}
      </PlainButton>
    );
  };
  // Stands after the spread so that it wins over a rightComponent from the caller; rightImage and
  // rightText are ignored as well.
  return <Title {...props} rightComponent={() => rightButtons.map(entry)} />;
}
