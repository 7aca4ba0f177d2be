import {getDefaultConfig} from 'expo/metro-config';

const config = getDefaultConfig(import.meta.dirname);

// The browser's SQLite is a WebAssembly file.
config.resolver.assetExts.push('wasm');

export default config;
