/*
 * Cuts the globals of a node:vm context down to a table of names, so that code using anything else
 * fails in a test. The table is parsed once into `has`; stripEngine() then walks it for the
 * context it is given and lets keep() delete what a row does not name, first from the global
 * object, then from each listed object and its prototype. Date parsing is narrowed as well, since
 * there the difference lies in behaviour and not in a missing name.
 */
import {type Context, runInContext} from 'node:vm';

/**
 * The functions of the phones' script engine, Hermes as React Native 0.88 ships it: each global with its own properties and,
 * after the "#", those of its instances.
 */
const ENGINE = `
AggregateError: # message
Array: from isArray of # at concat copyWithin entries every fill filter find findIndex findLast findLastIndex flat flatMap forEach includes indexOf join keys lastIndexOf map pop push reduce reduceRight reverse shift slice some sort splice toLocaleString toReversed toSpliced toString unshift values with
ArrayBuffer: isView # byteLength detached slice
BigInt: asIntN asUintN # toLocaleString toString valueOf
BigInt64Array: BYTES_PER_ELEMENT # BYTES_PER_ELEMENT
BigUint64Array: BYTES_PER_ELEMENT # BYTES_PER_ELEMENT
Boolean: # toString valueOf
DataView: # buffer byteLength byteOffset getBigInt64 getBigUint64 getFloat32 getFloat64 getInt16 getInt32 getInt8 getUint16 getUint32 getUint8 setBigInt64 setBigUint64 setFloat32 setFloat64 setInt16 setInt32 setInt8 setUint16 setUint32 setUint8
Date: UTC now parse # getDate getDay getFullYear getHours getMilliseconds getMinutes getMonth getSeconds getTime getTimezoneOffset getUTCDate getUTCDay getUTCFullYear getUTCHours getUTCMilliseconds getUTCMinutes getUTCMonth getUTCSeconds getYear setDate setFullYear setHours setMilliseconds setMinutes setMonth setSeconds setTime setUTCDate setUTCFullYear setUTCHours setUTCMilliseconds setUTCMinutes setUTCMonth setUTCSeconds setYear toDateString toGMTString toISOString toJSON toLocaleDateString toLocaleString toLocaleTimeString toString toTimeString toUTCString valueOf
Error: captureStackTrace isError # message stack toString
EvalError: # message
FinalizationRegistry: # register unregister
Float32Array: BYTES_PER_ELEMENT # BYTES_PER_ELEMENT
Float64Array: BYTES_PER_ELEMENT # BYTES_PER_ELEMENT
Function: # apply bind call toString
Infinity:
Int16Array: BYTES_PER_ELEMENT # BYTES_PER_ELEMENT
Int32Array: BYTES_PER_ELEMENT # BYTES_PER_ELEMENT
Int8Array: BYTES_PER_ELEMENT # BYTES_PER_ELEMENT
Intl: Collator DateTimeFormat NumberFormat getCanonicalLocales
Intl.Collator: # compare resolvedOptions
Intl.DateTimeFormat: # format formatToParts resolvedOptions
Intl.NumberFormat: # format formatToParts resolvedOptions
Iterator: from # drop every filter find flatMap forEach map reduce some take toArray
JSON: parse stringify
Map: groupBy # clear delete entries forEach get has keys set size values
Math: E LN10 LN2 LOG10E LOG2E PI SQRT1_2 SQRT2 abs acos acosh asin asinh atan atan2 atanh cbrt ceil clz32 cos cosh exp expm1 floor fround hypot imul log log10 log1p log2 max min pow random round sign sin sinh sqrt sumPrecise tan tanh trunc
NaN:
Number: EPSILON MAX_SAFE_INTEGER MAX_VALUE MIN_SAFE_INTEGER MIN_VALUE NEGATIVE_INFINITY NaN POSITIVE_INFINITY isFinite isInteger isNaN isSafeInteger parseFloat parseInt # toExponential toFixed toLocaleString toPrecision toString valueOf
Object: assign create defineProperties defineProperty entries freeze fromEntries getOwnPropertyDescriptor getOwnPropertyDescriptors getOwnPropertyNames getOwnPropertySymbols getPrototypeOf groupBy hasOwn is isExtensible isFrozen isSealed keys preventExtensions seal setPrototypeOf values # __defineGetter__ __defineSetter__ __lookupGetter__ __lookupSetter__ __proto__ hasOwnProperty isPrototypeOf propertyIsEnumerable toLocaleString toString valueOf
Promise: all allSettled any race reject resolve try withResolvers # catch finally then
Proxy: revocable
RangeError: # message
ReferenceError: # message
Reflect: apply construct defineProperty deleteProperty get getOwnPropertyDescriptor getPrototypeOf has isExtensible ownKeys preventExtensions set setPrototypeOf
RegExp: input lastMatch lastParen leftContext rightContext # dotAll exec flags global hasIndices ignoreCase multiline source sticky test toString unicode
Set: # add clear delete difference entries forEach has intersection isDisjointFrom isSubsetOf isSupersetOf keys size symmetricDifference union values
String: fromCharCode fromCodePoint raw # at charAt charCodeAt codePointAt concat endsWith includes indexOf isWellFormed lastIndexOf localeCompare match matchAll normalize padEnd padStart repeat replace replaceAll search slice split startsWith substr substring toLocaleLowerCase toLocaleUpperCase toLowerCase toString toUpperCase toWellFormed trim trimEnd trimLeft trimRight trimStart valueOf
Symbol: asyncIterator for hasInstance isConcatSpreadable iterator keyFor match matchAll replace search split toPrimitive toStringTag # description toString valueOf
SyntaxError: # message
TypeError: # message
TypedArray: from of # at buffer byteLength byteOffset copyWithin entries every fill filter find findIndex findLast findLastIndex forEach includes indexOf join keys lastIndexOf map reduce reduceRight reverse set slice some sort subarray toLocaleString toString values
URIError: # message
Uint16Array: BYTES_PER_ELEMENT # BYTES_PER_ELEMENT
Uint32Array: BYTES_PER_ELEMENT # BYTES_PER_ELEMENT
Uint8Array: BYTES_PER_ELEMENT # BYTES_PER_ELEMENT
Uint8ClampedArray: BYTES_PER_ELEMENT # BYTES_PER_ELEMENT
WeakMap: # delete get has set
WeakRef: # deref
WeakSet: # add delete has
decodeURI:
decodeURIComponent:
encodeURI:
encodeURIComponent:
escape:
eval:
isFinite:
isNaN:
parseFloat:
parseInt:
undefined:
unescape:
`;

/** Each function has these; the last is for the traces of our own engine. */
const OF_FUNCTIONS = ['length', 'name', 'prototype', 'constructor', 'stackTraceLimit'];

/**
 * Maps a global's name to the names it may keep. "BigInt: asIntN asUintN # toLocaleString toString
 * valueOf" gives `own` the first two names and `ofInstances` the last three.
 */
const has = new Map(
  ENGINE.trim()
    .split('\n')
    .map(row => {
      // The blank before "#" leaves an empty name at the end of `own`, which matches no property
      // here. A row without "#" gets an empty `ofInstances`, so a prototype found there would keep
      // only the names in OF_FUNCTIONS.
      const [name, own, ofInstances = ''] = row.split(/: ?|# /);
      return [name, {own: own.split(' '), ofInstances: ofInstances.split(' ')}];
    }),
);

/**
 * The language promises that dates are read as it writes them, "2026-12-24T10:26" and "Thu Dec 24 2026 …". Each engine decides
 * for itself what else it reads.
 */
const READ_PLAIN_DATES = `{
  const plain = /^([+-]\\d\\d)?\\d{4}(-\\d\\d){0,2}(T\\d\\d:\\d\\d(:\\d\\d(\\.\\d+)?)?(Z|[+-]\\d\\d:\\d\\d)?)?$|^[A-Z][a-z]{2},? /;
  const read = given => typeof given === 'string' && !plain.test(given) ? NaN : given;
  const {parse} = Date;
  Date.parse = text => parse(read(text));
  Date = new Proxy(Date, {construct: (date, given, made) => Reflect.construct(date, given.length === 1 ? given.map(read) : given, made)});
  Date.prototype.constructor = Date;
}`;

/** Takes away from a fresh context everything that phones lack, so that code which asks for it fails here as it does there. */
export function stripEngine(context: Context) {
  // Evaluated inside the context, so that it replaces the Date which the bundle sees and not
  // Node's own. Afterwards "2026-12-24" is still read, but "2026-12-24 10:26", with a blank
  // instead of the T, gives an invalid date. Calls with several numbers pass through unchanged.
  runInContext(READ_PLAIN_DATES, context);
  // What is reached from here belongs to this context alone, so the deletions below leave the
  // test's own globals whole.
  const realm = runInContext('globalThis', context);
  // The table has no rows for globalThis and console, hence the two extra names. Names such as
  // "Intl.Collator" match no global and do no harm in this list. Atomics and WebAssembly, which
  // have no row, go here.
  keep(realm, [...has.keys(), 'globalThis', 'console']);
  // TypedArray is not a global. It is the parent of Uint8Array and its siblings, and methods such
  // as `at` and `subarray` sit on its prototype, so it has to be fetched by way of one of them.
  const typedArray = Object.getPrototypeOf(realm.Uint8Array);
  for (const [name, {own, ofInstances}] of has) {
    // "Intl.Collator" is followed step by step, from the global object to Intl to Collator; a
    // missing step makes the result undefined instead of throwing.
    const subject =
      name === 'TypedArray' ? typedArray : name.split('.').reduce((owner, property) => owner?.[property], realm);
    // Skips the rows for `undefined` and `NaN`, which have no properties to remove, and anything
    // that this Node does not offer itself. Nothing is added for such a row: the table can only
    // take away.
    if (!subject) continue;
    keep(subject, own);
    if (subject.prototype) keep(subject.prototype, ofInstances);
  }
}

/**
 * Deletes the owner's own properties that are neither in `names` nor common to functions. Symbol
 * keys are not looked at, so Symbol.iterator stays and loops over arrays and maps go on working.
 */
function keep(owner: object, names: string[]) {
  for (const name of Object.getOwnPropertyNames(owner)) {
    // Intl's row has no PluralRules, for instance, so that is deleted here and `new
    // Intl.PluralRules()` throws in the app. Reflect.deleteProperty answers false for a property
    // that cannot be deleted, where the delete operator would throw in a module and stop the
    // stripping halfway.
    if (!names.includes(name) && !OF_FUNCTIONS.includes(name)) Reflect.deleteProperty(owner, name);
  }
}
