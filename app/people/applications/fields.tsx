import {pickOption} from '../../ground/kit/pickOption.ts';
import {pickRegion} from '../../ground/kit/RegionSheet.ts';
import {Row} from '../../ground/kit/Row.tsx';

const jobAges = ['0-1年', '1-3年', '3-6年', '6年以上'];

type Choice = {title: string; value: string; onChange(value: string): void};

/** How long somebody has lived with the craft. */
export const YearsRow = ({title, value, onChange}: Choice) => (
  <Row title={title} value={value || '请选择'} onPress={() => pickOption({title, data: jobAges, value, onChange})} />
);

/** A province and one of its cities, in one text with `between` them. */
export const RegionRow = ({title, value, onChange, between}: Choice & {between: string}) => {
  const [province, ...rest] = value.split(between);
  const city = rest.join(between);
  return (
    <Row
      title={title}
      value={value ? `${province} ${city}` : '请选择'}
      onPress={() =>
        pickRegion({province, city}, region => onChange(`${region.province}${between}${region.city}`), true)
      }
    />
  );
};
