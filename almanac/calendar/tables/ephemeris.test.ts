/*
 * Compares the positions of sun and moon with those of astronomy-engine, to within one arcminute,
 * on days before and after 2000.
 */
import {AstroTime, Body, EquatorFromVector, GeoVector, RotateVector, Rotation_EQJ_EQD} from 'astronomy-engine';
import {expect, test} from 'vitest';
import {HCconv, moonCal2, sunCal2} from './ephemeris.ts';

const ARCMINUTE = Math.PI / 180 / 60;

test.each([-36000, -9000, 0, 8760, 36000])(
  'sun and moon stand where another ephemeris sees them, %i days from 2000',
  t => {
    const time = AstroTime.FromTerrestrialTime(t);
    for (const [body, position] of [
      [Body.Sun, sunCal2(t)],
      [Body.Moon, moonCal2(t)],
    ] as const) {
      // The vector refers to the equator of 2000 and has to be turned to that of the date before
      // comparing.
      const theirs = EquatorFromVector(RotateVector(Rotation_EQJ_EQD(time), GeoVector(body, time, true)));
      const [rightAscension, declination] = HCconv(t, position);
      // Right ascension comes in hours, hence the 12; the sine drops whole turns between the two
      // angles.
      expect(Math.abs(Math.sin(rightAscension - (theirs.ra * Math.PI) / 12))).toBeLessThan(ARCMINUTE);
      expect(Math.abs(declination - (theirs.dec * Math.PI) / 180)).toBeLessThan(ARCMINUTE);
    }
  },
);
