export * from '../../../testing/screen.tsx';
