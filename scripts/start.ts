import {buildWeb} from './build.ts';

await buildWeb();
await import('../service/main.ts');
