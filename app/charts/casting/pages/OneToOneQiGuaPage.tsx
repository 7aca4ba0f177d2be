/*
 * Casts a chart that belongs to an order. The order is fetched first, and the form, with its own
 * casting action, exists only once the reply is there. When the cast has its chart, the result
 * page opens with the ids of both.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {LoadedPage} from '../../../ground/kit/LoadedPage.tsx';
import {Page} from '../../../ground/kit/Page.tsx';
import {usePageData} from '../../../ground/kit/usePageData.ts';
import {ask} from '../../../ground/network/ask.ts';
import {t} from '../../../ground/shell/I18n.ts';
import {router} from '../../../ground/shell/router.ts';
import {MethodForm} from '../MethodForm.tsx';
import {QiguaAction} from '../QiguaAction.ts';
import {QiguaInput} from '../QiguaInput.tsx';

/** A chart for one's own master: the next page gives it to them. */
export function OneToOneQiGuaPage() {
  const {orderId} = usePageData<'oneToOneQiGuaPage'>();
  // The id is turned into a number for the request; from then on the form uses the one in the
  // reply.
  const load = () => ask('dovAroZevoint', 'getOneToOneOrder', {orderId: Number(orderId)});
  return (
    <LoadedPage title={t('bus.panApt.oneToOne.newPaiPan')} load={load}>
      {order => <Form orderId={order.orderId} />}
    </LoadedPage>
  );
}

const Form = observer(function Form({orderId}: {orderId: number}) {
  const [action] = useState(
    () =>
      new QiguaAction({
        isSaved: true,
        // Pushed, so going back from the result returns to this form.
        open: ({paipan}) => router.push('oneToOneQiGuaResultPage', {orderId, paiPanId: paipan.id}),
      }),
  );
  useEffect(() => action.followQuestion(), [action]);
  // Runs when the form goes away, as the action stays the same through all its renders.
  useEffect(() => () => action.leave(), [action]);
  return (
    <Page title={t('bus.panApt.oneToOne.newPaiPan')}>
      <QiguaInput action={action} hint="想请教大师什么事？" />
      <MethodForm action={action} onStart={() => {}} />
    </Page>
  );
});
