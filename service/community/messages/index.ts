export {circleNews} from './circle.ts';
export {news, placesOf} from './news.ts';
