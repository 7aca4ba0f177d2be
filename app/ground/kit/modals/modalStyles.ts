/*
 * Builds the styles of two dialogs from the theme. The keys also form the type of the overrides
 * that both dialogs accept, so renaming one changes what callers may pass. The cards stand in a
 * centred layer, where a negative top margin lifts them by half its amount: -80 by 40 and -120 by
 * 60.
 */
import {sheet} from '../ui/theme.ts';

/**
 * Shared by the border above the warning's buttons and the line between them, so that the two look
 * like one drawing.
 */
const LINE = '#E5E5E5';

/** Of the warning (`warn_…` and `split`) and of the confirmation. */
export const modalStyles = sheet(theme => ({
  warn_container: {paddingHorizontal: 40},
  warn_body: {maxWidth: '100%', minWidth: 250, marginTop: -80, borderRadius: 8, paddingTop: 24},
  warn_title: {
    fontSize: 17,
    fontWeight: theme.bold,
    color: theme.text_color,
    textAlign: 'center',
    paddingHorizontal: 24,
  },
  warn_content: {
    fontSize: 14,
    lineHeight: 21,
    color: theme.text_p_color,
    textAlign: 'center',
    paddingHorizontal: 24,
    marginTop: 8,
  },
  warn_buttons: {flexDirection: 'row', height: 51, marginTop: 15, borderTopWidth: 0.5, borderColor: LINE},
  warn_button: {flex: 1, height: '100%', alignItems: 'center', justifyContent: 'center'},
  warn_cancel_text: {fontSize: 16, color: '#333'},
  warn_confirm_text: {fontSize: 16, color: '#F00000', fontWeight: theme.bold},
  split: {width: 0.5, height: '100%', backgroundColor: LINE},

  container: {paddingHorizontal: 30},
  body: {width: '100%', minHeight: 175, marginTop: -120, borderRadius: theme.radius_lg, paddingBottom: 20},
  text_box: {flexGrow: 1, paddingTop: 25, paddingHorizontal: 50, paddingBottom: 40, alignItems: 'center'},
  title: {fontSize: 17, fontWeight: theme.bold, color: '#363D63', textAlign: 'center'},
  content: {fontSize: 14, lineHeight: 21, color: theme.text_p_color, textAlign: 'center', marginTop: 8},
  buttons: {flexDirection: 'row', paddingTop: 10, paddingHorizontal: 24, gap: 25},
  button: {flex: 1},
}));
