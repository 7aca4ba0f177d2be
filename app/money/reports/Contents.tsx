/*
 * Lists the chapters of a report as rows, for somebody who hasn't bought it. Four chapters are
 * fixed; one on changing things is added when the report names ways, which become its note, joined
 * by commas.
 */
import CalendarDays from 'lucide-react-native/icons/calendar-days';
import Compass from 'lucide-react-native/icons/compass';
import Scale from 'lucide-react-native/icons/scale';
import Target from 'lucide-react-native/icons/target';
import Users from 'lucide-react-native/icons/users';
import {Rows} from '../../ground/kit/Card.tsx';
import {Disc} from '../../ground/kit/Disc.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import type {Report} from './Report.ts';

/**
 * The icon doubles as a mark: the row with `Users` is dropped when the report has no opinions.
 * Titles serve as keys, so they must differ.
 */
const sections = [
  {icon: Target, title: '结论', note: '这件事成不成，应在什么时候'},
  {icon: Scale, title: '助力与阻力', note: '卦里每一处生克，各占多少分量'},
  {icon: CalendarDays, title: '往后的走势', note: '接下来十二段时间，哪段宜进，哪段宜守'},
  {icon: Users, title: '大师们看重什么', note: '几位大师的解读，在哪几爻上说到了一处'},
];

/** What somebody would buy: the chapters that this report has. */
export const Contents = ({report: {hasOpinions, ways}}: {report: Report}) => (
  <Rows>
    {[...sections, ...(ways.length ? [{icon: Compass, title: '怎么改变', note: ways.join('，')}] : [])]
      .filter(({icon}) => hasOpinions || icon !== Users)
      .map(({icon, ...section}) => (
        <Row key={section.title} icon={<Disc icon={icon} kind="gold" size={40} />} {...section} />
      ))}
  </Rows>
);
