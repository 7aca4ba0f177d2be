/*
 * Holds the small signs for moving about, closing, choosing and editing, and those for failures.
 * The index imports this module directly and not on demand, so findPicture can return these at
 * once, with no area loaded. They are also looked up first, ahead of a like name in an area. Many
 * older paths lead to one sign, so each is built once and listed under all its names. What is
 * added here is part of the first load.
 */
import Camera from 'lucide-react-native/icons/camera';
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import Circle from 'lucide-react-native/icons/circle';
import CircleX from 'lucide-react-native/icons/circle-x';
import CloudAlert from 'lucide-react-native/icons/cloud-alert';
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import Image from 'lucide-react-native/icons/image';
import Plus from 'lucide-react-native/icons/plus';
import Search from 'lucide-react-native/icons/search';
import ServerCrash from 'lucide-react-native/icons/server-crash';
import SquarePen from 'lucide-react-native/icons/square-pen';
import WifiOff from 'lucide-react-native/icons/wifi-off';
import X from 'lucide-react-native/icons/x';
import {catalogue, drawn, sign} from './art.ts';
import {fill, line} from './shapes.ts';

const back = sign(ChevronLeft);
/**
 * Seven names share it. The spelling of colseImg has to stay, as names are matched letter by
 * letter.
 */
const close = sign(X);
/**
 * The same sign for each of the seven skin folders, which therefore don't differ in it.
 */
const clear = sign(CircleX);
const go = sign(ChevronRight);
/**
 * Forms a pair with the next one: redArrow and redArrowUp, JDdown and JDup.
 */
const down = sign(ChevronDown);
const up = sign(ChevronUp);
const more = sign(Ellipsis);
const edit = sign(SquarePen);
const search = sign(Search);
/**
 * The state not chosen. Mind the names: public/img/select.png is this open circle, while
 * offerPrompt/select.png is the chosen one.
 */
const open = sign(Circle);
/**
 * The disc takes the surrounding colour, but the tick is fixed to white and must come second to
 * lie on top of it. The tick goes from 7.8, 12.3 down to 10.7, 15.2 and up to 16.4, 9.
 */
const chosen = drawn([
  fill('M12 2a10 10 0 1 0 0 20a10 10 0 1 0 0-20z'),
  line('M7.8 12.3l2.9 2.9 5.7-6.2', '#FFFFFF', 2),
]);

/** Signs that stand on every page, there from the first frame on. */
export const signs = catalogue({
  'public/img/goBack.png': back,
  'public/img/homeSet/back.png': back,
  'goBack.png': back,
  'public/img/close.png': close,
  'public/img/window/closeIcon.png': close,
  'close.png': close,
  'master/close.png': close,
  'personalCenter/colseImg.png': close,
  'reply/inferBuyWindow/Close.png': close,
  'reply/reward/Close.png': close,
  'public/skins/default/exButton/img/del.png': clear,
  'public/skins/red/exButton/img/del.png': clear,
  'public/skins/orange/exButton/img/del.png': clear,
  'public/skins/blue/exButton/img/del.png': clear,
  'public/skins/green/exButton/img/del.png': clear,
  'public/skins/tomato/exButton/img/del.png': clear,
  'public/skins/white/exButton/img/del.png': clear,
  'public/img/share/more.png': more,
  'public/img/share/more3.png': more,
  'public/img/select.png': open,
  'public/img/selected.png': chosen,
  'offerPrompt/noSelect.png': open,
  'offerPrompt/select.png': chosen,
  'public/img/star.png': drawn(
    [fill('M12 2.6l2.8 5.9 6.4.9-4.7 4.5 1.2 6.4L12 17.2l-5.7 3.1 1.2-6.4L2.8 9.4l6.4-.9z')],
    {color: '#FFB400'},
  ),
  'public/img/window/camera.png': sign(Camera),
  'public/img/window/photo.png': sign(Image),
  'public/img/pictureTextEditor/add_picture.png': sign(Plus),
  'personalCenter/go.png': go,
  'reply/lySubExprDisplay/right.png': go,
  'reply/replyFloor/right.png': go,
  'masterEnter/beginApply/go.png': go,
  'caseBase/left.png': go,
  'redArrow.png': down,
  'redArrowUp.png': up,
  'foldGuaxiang/JDdown.png': down,
  'foldGuaxiang/JDup.png': up,
  'offerPrompt/downImg.png': down,
  'edit.png': edit,
  'compile.png': edit,
  'similarPaipan/search.png': search,
  'similarPaipan/search1.png': search,
  // Shown when nothing can be loaded any more.
  error: sign(ServerCrash, {disc: true}),
  noNetwork: sign(WifiOff, {disc: true}),
  networkException: sign(CloudAlert, {disc: true}),
});
