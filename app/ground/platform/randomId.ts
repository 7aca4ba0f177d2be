export {randomUUID as randomId} from 'expo-crypto';
