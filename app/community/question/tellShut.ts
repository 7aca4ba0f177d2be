import {PaiPanService} from '../../charts/paipan/index.ts';
import {showCustomConfirm} from '../../ground/kit/Confirm.tsx';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {t} from '../../ground/shell/I18n.ts';

/** An asker wants to go on after their reward has ended: what they can do instead. */
export const tellShut = (chartId: number) =>
  showCustomConfirm({
    title: t('bus.question.shut.title'),
    content: t('bus.question.shut.content'),
    btnSource: [
      {text: t('bus.question.shut.feedback'), fun: () => emitter.emit('showUnifyFeedback', true, chartId)},
      {
        text: t('bus.question.shut.askAgain'),
        fun: () => void PaiPanService.republishPaiPan(chartId, true).catch(() => {}),
      },
    ],
  });
