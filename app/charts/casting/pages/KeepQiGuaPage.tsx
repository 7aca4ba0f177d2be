import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {Page} from '../../../ground/kit/Page.tsx';
import {emitter} from '../../../ground/shell/ListenerManager.ts';
import {router} from '../../../ground/shell/router.ts';
import {CHART_KEPT} from '../../paipan/index.ts';
import {MethodForm} from '../MethodForm.tsx';
import {QiguaAction} from '../QiguaAction.ts';
import {QiguaInput} from '../QiguaInput.tsx';

/** A chart for a user who is choosing among theirs and lacks the right one: it is kept, and they go on choosing. */
export const KeepQiGuaPage = observer(function KeepQiGuaPage() {
  const [action] = useState(
    () =>
      new QiguaAction({
        isSaved: true,
        open({pid}) {
          router.goBack();
          emitter.emit(CHART_KEPT, pid);
        },
      }),
  );
  useEffect(() => action.followQuestion(), [action]);
  useEffect(() => () => action.leave(), [action]);
  return (
    <Page title="起一卦">
      <QiguaInput action={action} />
      <MethodForm action={action} onStart={() => {}} />
    </Page>
  );
});
