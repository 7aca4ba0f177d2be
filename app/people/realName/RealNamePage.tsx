/*
 * Leads somebody through proving their identity, with the service's status deciding what is drawn.
 * RealNamePage loads that status and shows either the form or what has been submitted. The form
 * checks the number, brings both photos and saves everything, then calls back to its parent. The
 * parent counts up, which mounts the loading page anew and fetches the status again.
 */
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {Image, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {CheckBox} from '../../ground/kit/CheckBox.tsx';
import {CheckedField} from '../../ground/kit/CheckedField.tsx';
import {CheckedForm} from '../../ground/kit/CheckedForm.ts';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Lacking} from '../../ground/kit/Lacking.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {MediaList, MediaView} from '../../ground/media/index.ts';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {readable} from '../../ground/shell/I18n.ts';

type Proof = Reply<'realNameController', 'queryUserRealNameStatus'>;

/**
 * Two statuses are told apart by name: 0 opens the form and 2 reads as passed. Any other value,
 * such as 1, falls through to Submitted and is shown as still being examined.
 */
const NO_SUBMIT = 0;
const PASS = 2;

/** People show here that they are who they say: with the name, the number and both sides of their card. */
export function RealNamePage() {
  // Serves as the key of LoadedPage. When it goes from 0 to 1, React drops the old page with its
  // loaded answer and mounts a new one, which asks for the status again.
  const [submitted, submit] = useState(0);
  return (
    <LoadedPage
      key={submitted}
      load={() => ask('realNameController', 'queryUserRealNameStatus')}
      failure="实名认证没有打开，请检查网络"
      title="实名认证"
    >
      {proof =>
        proof.realNameStatus === NO_SUBMIT ? (
          <Form reason={proof.reason} onSent={() => submit(submitted + 1)} />
        ) : (
          <Submitted {...proof} />
        )
      }
    </LoadedPage>
  );
}

const Form = observer(function Form({reason, onSent}: {reason: string; onSent(): void}) {
  // The initialiser runs once per mount, so one CheckedForm lives through all redraws. Its keys
  // have to match the name given to each CheckedField and the fields of the request.
  const [form] = useState(() => new CheckedForm({certName: '', certNo: ''}));
  // Both lists are made once and changed in place, so the state setter is left out.
  const [[front, reverse]] = useState(() => [new MediaList(), new MediaList()]);
  // Consent stays on this page: it feeds the CheckBox and its reminder, and is not part of what is
  // sent.
  const [hasAgreed, agree] = useState(false);
  const {values} = form;

  // Failures inside the callback are left to form.submit. The page only looks at whether the
  // answer is truthy, and otherwise stays as it is.
  async function submit() {
    const isSent = await form.submit(async proof => {
      await ask('realNameController', 'checkVerify', proof, {busy: true, tells: false});
      // Nobody's card is sent for a number that has to be mended first.
      const [frontImg] = await front.bring('verify');
      // The sides go up one after the other, so a failure with the front stops before the reverse.
      // Only the first result of each list is used, which fits the limit of one photo per
      // MediaView.
      const [reverseImg] = await reverse.bring('verify');
      // The second request repeats the name and number and adds what the two uploads have given,
      // so the saved proof is complete in itself.
      const shown = {...proof, imgInfo: {frontImg, reverseImg}};
      await ask('realNameController', 'saveImgVerifyData', shown, {busy: true, tells: false});
    });
    // This unmounts the form together with its typed values and photo lists, so it must come after
    // everything has been saved.
    if (isSent) onSent();
  }

  return (
    <Page
      title="实名认证"
      footer={
        <Button sends onPress={submit}>
          提交审核
        </Button>
      }
    >
      {reason !== '' && (
        <Card title="上次没有通过">
          <AdaptorText style={styles.text}>{reason}</AdaptorText>
        </Card>
      )}
      <Card lines>
        <CheckedField
          form={form}
          name="certName"
          inline
          label="真实姓名"
          maxLength={20}
          placeholder="与证件一致"
          lacks={!values.certName.trim() && '请填写姓名'}
        />
        <CheckedField
          form={form}
          name="certNo"
          inline
          label="身份证号"
          maxLength={18}
          // The last sign can be an X, which number pads don't have.
          autoCapitalize="characters"
          placeholder="18 位，最后一位可以是 X"
          lacks={!values.certNo.trim() && '请填写身份证号'}
        />
      </Card>
      <Card title="证件照片">
        <Lacking words={!(front.getLength() && reverse.getLength()) && '请拍下身份证的两面'}>
          <View style={styles.photos}>
            {[
              {side: '正面', list: front},
              {side: '反面', list: reverse},
            ].map(({side, list}) => (
              <View key={side} style={styles.photo}>
                <MediaView list={list} most={1} isPrivate label={`添加证件${side}`} />
                <AdaptorText style={styles.side}>{side}</AdaptorText>
              </View>
            ))}
          </View>
        </Lacking>
      </Card>
      <Card title="注意事项">
        <AdaptorText style={styles.text}>
          每个证件只能绑定一个账号，通过后不能修改。照片只有您和审核人员能看到，审核结束后就会删除。一般需要 1 到 3
          个工作日。
        </AdaptorText>
        <CheckBox
          isChecked={hasAgreed}
          onClick={() => agree(!hasAgreed)}
          rightText="了解并同意以上事项"
          lacks={!hasAgreed && '请先同意身份信息的使用'}
        />
      </Card>
    </Page>
  );
});

/**
 * Receives the loaded proof spread out as props. The photos are fetched by a second request, made
 * only while the status isn't PASS. They are labelled by position: index 0 is the front and any
 * later one the reverse, so the service has to answer them in that order.
 */
function Submitted({realNameStatus, certName, certNo}: Proof) {
  const isPassed = realNameStatus === PASS;
  return (
    <Page title="实名认证">
      <Card title={isPassed ? '您已实名' : '正在审核'}>
        <AdaptorText style={styles.text}>
          {isPassed ? '证件照片已经删除。' : '结果会发消息给您，一般需要 1 到 3 个工作日。'}
        </AdaptorText>
      </Card>
      <Rows>
        <Row title="真实姓名" value={certName} />
        <Row title="身份证号" value={certNo} />
      </Rows>
      {!isPassed && (
        <Loaded load={() => ask('realNameController', 'getImgVerifyData')} failure="照片没有打开">
          {({photos}) => (
            <Card title="已提交的照片">
              <View style={styles.photos}>
                {photos.map((uri, index) => (
                  <Image
                    key={index}
                    source={{uri}}
                    aria-label={readable(index ? '证件反面' : '证件正面', true)}
                    style={styles.sent}
                  />
                ))}
              </View>
            </Card>
          )}
        </Loaded>
      )}
    </Page>
  );
}

/**
 * Both photo and sent use flex: 1, so two of them side by side share the width equally, less the
 * gap of 12.
 */
const styles = StyleSheet.create({
  text: {fontSize: type.text, lineHeight: 24, color: colours.soft},
  photos: {flexDirection: 'row', gap: 12},
  photo: {flex: 1, gap: 6},
  side: {fontSize: type.side, color: colours.soft},
  sent: {flex: 1, aspectRatio: 1.58, borderRadius: 8, backgroundColor: colours.ground},
});
