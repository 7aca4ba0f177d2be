import earth from 'astronomia/data/vsop87Dearth';
import moon from 'astronomia/data/elpMppDe';
import {deltaT} from 'astronomia/deltat';
import {meanObliquityLaskar, nutation as nutationAt} from 'astronomia/nutation';
import {modulo} from '../modulo.ts';

/**
 * Positions of the sun and the moon from the whole series of VSOP87 (version D) and ELP/MPP02. Times are days since
 * J2000.0 in dynamical time, angles radians. The tables are made with it; the app itself never searches the sky.
 */
export const J2000 = 2451545;

/** Longitude, latitude and distance: astronomical units for the sun and the earth, kilometres for the moon. */
type Position = [longitude: number, latitude: number, distance: number];

const CIRCLE = 2 * Math.PI;
const ARCSECOND = Math.PI / 648000;
const CENTURY = 36525;

/** Constant of aberration, then the sun's mean longitude, the perihelion and the eccentricity of the earth's orbit. */
const GXC_k = 20.49552 * ARCSECOND;
const GXC_l = [280.46646, 36000.76983, 0.0003032].map(degrees);
const GXC_p = [102.93735, 1.71946, 0.00046].map(degrees);
const GXC_e = [0.016708634, -0.000042037, -0.0000001267];

/** The precession of VSOP87 is that of 1976; these bring its equinox to the one in use today. */
const EQUINOX = [-0.0903, -0.29965].map(arcseconds => arcseconds * ARCSECOND);

const LAST_MEASURED = 2023;

function degrees(value: number): number {
  return (value * Math.PI) / 180;
}

function polynomial(x: number, coefficients: number[]): number {
  return coefficients.reduceRight((sum, coefficient) => sum * x + coefficient, 0);
}

function rad2mrad(angle: number): number {
  return modulo(angle, CIRCLE);
}

/** Seconds that dynamical time is ahead of universal time. */
function deltatT(year: number): number {
  // No one can measure it ahead. The parabola leaves the last measurement smoothly and meets the usual forecasts of 2100.
  if (year > LAST_MEASURED) return 69.2 + 0.021 * (year - LAST_MEASURED) ** 2;
  return deltaT(year);
}

/** The same in days, for a day count. */
export function deltatT2(t: number): number {
  return deltatT(2000 + t / 365.2425) / 86400;
}

function Enn(series: Record<string, number[][]>, millennia: number): number {
  const orders = Object.values(series).map(terms =>
    terms.reduce((sum, [a, b, c]) => sum + a * Math.cos(b + c * millennia), 0),
  );
  return polynomial(millennia, orders);
}

function Mnn(series: Record<string, number[][]>, centuries: number): number {
  const orders = Object.values(series).map(terms =>
    terms.reduce((sum, [a, ...argument]) => sum + a * Math.sin(polynomial(centuries, argument)), 0),
  );
  return polynomial(centuries, orders);
}

/** The earth as seen from the sun, on the mean equinox of date. */
function earCal(t: number): Position {
  const millennia = t / CENTURY / 10;
  const longitude = Enn(earth.L, millennia) + polynomial(millennia * 10, EQUINOX);
  return [rad2mrad(longitude), Enn(earth.B, millennia), Enn(earth.R, millennia)];
}

/** The moon as seen from the earth, on the mean equinox of date. */
function moonCal(t: number): Position {
  const centuries = t / CENTURY;
  const longitude = Mnn(moon.L, centuries) * ARCSECOND + polynomial(centuries, moon.W1);
  return addPrece(t, [longitude, Mnn(moon.B, centuries) * ARCSECOND, Mnn(moon.R, centuries)]);
}

/** Turns a position from the equinox of J2000.0 to that of date. */
function addPrece(t: number, [longitude, latitude, distance]: Position): Position {
  const precession = polynomial(t / CENTURY, [0, 5028.79695, 1.112, 0.000077, -0.00002353]) * ARCSECOND;
  return [rad2mrad(longitude + precession), latitude, distance];
}

/** Annual aberration. */
function addGxc(t: number, [longitude, latitude, distance]: Position): Position {
  const centuries = t / CENTURY;
  const toSun = polynomial(centuries, GXC_l) - longitude;
  const toPerihelion = polynomial(centuries, GXC_p) - longitude;
  const e = polynomial(centuries, GXC_e);
  return [
    rad2mrad(longitude - (GXC_k * (Math.cos(toSun) - e * Math.cos(toPerihelion))) / Math.cos(latitude)),
    latitude - GXC_k * Math.sin(latitude) * (Math.sin(toSun) - e * Math.sin(toPerihelion)),
    distance,
  ];
}

function nutation(t: number): {Lon: number; Obl: number} {
  const [Lon, Obl] = nutationAt(t + J2000);
  return {Lon, Obl};
}

/** The sun without nutation. */
function sunCal(t: number): Position {
  const [longitude, latitude, distance] = earCal(t);
  return addGxc(t, [longitude + Math.PI, -latitude, distance]);
}

/** The apparent sun. */
export function sunCal2(t: number): Position {
  return addNutation(t, sunCal(t));
}

/** The apparent moon. */
export function moonCal2(t: number): Position {
  return addNutation(t, moonCal(t));
}

function addNutation(t: number, [longitude, latitude, distance]: Position): Position {
  return [rad2mrad(longitude + nutation(t).Lon), latitude, distance];
}

/** Ecliptic to equatorial: right ascension and declination of an apparent position. */
export function HCconv(t: number, [longitude, latitude, distance]: Position): Position {
  const obliquity = meanObliquityLaskar(t + J2000) + nutation(t).Obl;
  const [sin, cos] = [Math.sin(obliquity), Math.cos(obliquity)];
  return [
    rad2mrad(Math.atan2(Math.sin(longitude) * cos - Math.tan(latitude) * sin, Math.cos(longitude))),
    Math.asin(Math.sin(latitude) * cos + Math.cos(latitude) * sin * Math.sin(longitude)),
    distance,
  ];
}

/** Seconds that the true sun is ahead of the mean sun. */
export function equationOfTime(t: number): number {
  const meanLongitude = degrees(280.4664567 + (360007.6982779 * t) / CENTURY / 10);
  const [rightAscension] = HCconv(t, sunCal2(t));
  const ahead = meanLongitude - degrees(0.0057183) - rightAscension;
  return ((rad2mrad(ahead + Math.PI) - Math.PI) * 43200) / Math.PI;
}

/** The angle that is still to travel: for the sun to a longitude, for the moon to a distance from the sun. */
function jiaoCai(body: 'sun' | 'moon', t: number, target: number): number {
  // Nutation moves sun and moon alike.
  return rad2mrad(target - (body === 'sun' ? sunCal2(t)[0] : moonCal(t)[0] - sunCal(t)[0]));
}

/** The first time after `start` at which the angle, in degrees, is reached. */
export function jiaoCal(start: number, angle: number, body: 'sun' | 'moon'): number {
  const target = degrees(angle);
  let [t0, t1] = [start, start + (body === 'sun' ? 360 : 25)];
  let [f0, f1] = [jiaoCai(body, t0, target), jiaoCai(body, t1, target)];
  if (f0 < f1) f1 -= CIRCLE;
  for (let pass = 0; pass < 10 && Math.abs(f1) > 1e-9; pass++) {
    const t = t0 - (f0 * (t1 - t0)) / (f1 - f0);
    const f = jiaoCai(body, t, target);
    [t0, f0] = [t1, f1];
    // Just below a whole circle means that the angle was passed a moment ago.
    [t1, f1] = [t, f > 1 ? f - CIRCLE : f];
  }
  return t1;
}
