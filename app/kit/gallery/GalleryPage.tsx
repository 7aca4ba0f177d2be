import {Page} from '../Page.tsx';
import {sections} from './sections.ts';

/** Every control and dialog on one page: how we look at our work. */
export function GalleryPage() {
  return (
    <Page title="组件">
      {sections.map(Section => (
        <Section key={Section.name} />
      ))}
    </Page>
  );
}
