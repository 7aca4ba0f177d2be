import {ActivityIndicator} from 'react-native';
import {lazyPage} from '../shell/pages.ts';
import {Recovering} from './frame/Recovering.tsx';
import {Meanwhile} from './Meanwhile.tsx';
import type {RichTextProps} from './html/RichTextProps.ts';
import {readable} from '../shell/I18n.ts';

const Fragment = lazyPage(() => import('./html/Fragment.tsx'), 'Fragment');

/** A text that the service sends as HTML. The code that draws it is loaded with the first such text. */
export function RichText(props: RichTextProps) {
  return (
    <Recovering>
      <Meanwhile fallback={<ActivityIndicator aria-label={readable('加载中', true)} style={{padding: 24}} />}>
        <Fragment {...props} />
      </Meanwhile>
    </Recovering>
  );
}
