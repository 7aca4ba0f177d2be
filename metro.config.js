import {join} from 'node:path';
import {getDefaultConfig} from 'expo/metro-config';

const config = getDefaultConfig(import.meta.dirname);

// The browser's SQLite is a WebAssembly file.
config.resolver.assetExts.push('wasm');

// Node reads our own modules, too, and wants to know their endings: twins among them are found here.
const TWIN = /\/learned\/present\.ts$|^\.\/present\.ts$/;

// Nobody animates whole lists, and browsers would fetch the code of lists with the first thing that moves.
const {resolveRequest} = config.resolver;
config.resolver.resolveRequest = (context, name, platform) =>
  platform === 'web' && /\/Animated(Flat|Section)List$/.test(name)
    ? {type: 'empty'}
    : (resolveRequest ?? context.resolveRequest)(
        context,
        platform === 'web' && TWIN.test(name) ? name.replace(/ts$/, 'web.ts') : name,
        platform,
      );

// Phones' script engine lacks some of what browsers have.
const {getPolyfills} = config.serializer;
config.serializer.getPolyfills = options =>
  options.platform === 'web'
    ? getPolyfills(options)
    : [...getPolyfills(options), join(import.meta.dirname, 'app/engine.ts')];

// A module runs when it is first used and not when it is loaded, which is sooner than most are needed.
config.transformer.getTransformOptions = async () => ({transform: {inlineRequires: true}});

// Browsers compile a function in parentheses while the script arrives, and any other one when it is first called: then it
// keeps the first screen waiting. Modules are such functions.
config.transformer.minifierConfig.output.wrap_func_args = true;

export default config;
