/*
 * Shows one row with the number of running broadcasts, and opens their list when pressed. The
 * number is asked for on mounting and again through useReturn.
 */
import Radio from 'lucide-react-native/icons/radio';
import {useCallback, useEffect, useState} from 'react';
import {Rows} from '../../ground/kit/Card.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {useReturn} from '../../ground/kit/useReturn.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours} from '../../ground/skins/look.ts';
import {askLives} from './askLives.ts';

/** The way to the live rooms, above the courses. */
export function LivesNow() {
  const [live, setLive] = useState(0);
  // Keeps one identity over renders; otherwise the effect would ask again after each of them.
  const look = useCallback(() => {
    // A failed request leaves the last number standing.
    askLives().then(
      ({length}) => setLive(length),
      () => {},
    );
  }, []);
  useEffect(look, [look]);
  useReturn(look);
  return (
    <Rows style={{margin: 0}}>
      <Row
        icon={<Sign icon={Radio} size={24} color={live ? colours.red : colours.soft} />}
        title="直播"
        note={live ? `${live} 位大师正在直播` : '看看最近的直播'}
        onPress={() => void gotoCheck('liveList')}
      />
    </Rows>
  );
}
