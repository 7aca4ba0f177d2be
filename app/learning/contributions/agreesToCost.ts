import {confirm} from '../../ground/kit/Confirm.tsx';
import {getVisualizeSize} from '../../ground/kit/files/getVisualizeSize.ts';
import {connectionNow} from '../../ground/platform/connection';
import {uploader} from './uploader.ts';

/** On the phone's own network films cost money. A user who says no submits all the same, and the films wait for another network. */
export async function agreesToCost(bytes: number) {
  if (!bytes || !(await connectionNow()).isCellular) return true;
  const title = `用移动网络上传 ${getVisualizeSize(bytes)}？`;
  const content = '也可以先提交，连上 Wi-Fi 后自动开始上传。';
  if (await confirm({title, content, action: '现在上传', wayOut: '等 Wi-Fi'})) uploader.allowMobile();
  return true;
}
