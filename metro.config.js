import {getDefaultConfig} from 'expo/metro-config';

const config = getDefaultConfig(import.meta.dirname);

// The browser's SQLite is a WebAssembly file.
config.resolver.assetExts.push('wasm');

// A module runs when it is first used and not when it is loaded, which is sooner than most are needed.
config.transformer.getTransformOptions = async () => ({transform: {inlineRequires: true}});

export default config;
