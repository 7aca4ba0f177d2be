/*
 * Two pages over the groups of one list: one adds, renames and deletes groups, the other moves
 * charts into a group. Both load the groups on mount and again after each change, because the
 * counter from useChanges is the key of Loaded and a new key mounts it afresh. Changes go through
 * PaiPanGroupManage, which sends the event that moves the counter, so no handler here touches the
 * rows itself. Both pages open the same sheet for a new group.
 */
import Plus from 'lucide-react-native/icons/plus';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {Button} from '../../ground/kit/Button.tsx';
import {Rows} from '../../ground/kit/Card.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {useOverlay} from '../../ground/kit/overlay.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask} from '../../ground/network/ask.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {router} from '../../ground/shell/router.ts';
import {colours} from '../../ground/skins/look.ts';
import {changesOf, type GroupType} from './GroupType.ts';
import {PaiPanGroupManage} from './PaiPanGroupManage.ts';

type Group = {id: number; groupName: string; count: number};

/**
 * Limits what can be typed into the name field, counted before the spaces around it are trimmed.
 */
const LONGEST = 12;
const groupsOf = async (groupType: GroupType): Promise<Group[]> =>
  (await ask('PaiPanGroupAction', 'selectMyGroup', {groupType})).data;

/** Grows with each change of the groups, so that the page asks for them again. */
function useChanges(groupType: GroupType) {
  const [changes, setChanges] = useState(0);
  useEffect(() => {
    // The count is raised from its latest value, since this listener outlives the render that made
    // it. Two events in a row thus give 2, not 1.
    const subscription = emitter.addListener(changesOf(groupType), () => setChanges(count => count + 1));
    return () => subscription.remove();
  }, [groupType]);
  return changes;
}

/** The user's groups of one list: new ones, other names, and fewer of them. */
export function PaiPanGroupManagePage() {
  // Without page data the page shows list 1, the user's own charts.
  const {groupType = 1} = usePageData<'paiPanGroupManagePage'>();
  const changes = useChanges(groupType);
  // The first group of the reply is taken for the default one and gets no buttons, so it can be
  // neither renamed nor deleted here. The reply has to hold at least that one.
  return (
    <Page title="分组管理" footer={<AddButton groupType={groupType} />}>
      <Loaded key={changes} load={() => groupsOf(groupType)}>
        {([standard, ...groups]) => (
          <Rows>
            <Row title={standard.groupName} value={String(standard.count)} />
            {groups.map(group => (
              <Row
                key={group.id}
                title={group.groupName}
                note={`${group.count} 个排盘`}
                right={
                  <View style={styles.buttons}>
                    <Button small kind="soft" onPress={() => showEditGroupModal(groupType, group)}>
                      改名
                    </Button>
                    <Button small kind="danger" onPress={() => remove(group, groupType)}>
                      删除
                    </Button>
                  </View>
                }
              />
            ))}
          </Rows>
        )}
      </Loaded>
    </Page>
  );
}

const AddButton = ({groupType}: {groupType: GroupType}) => (
  <Button icon={Plus} onPress={() => showEditGroupModal(groupType)}>
    新建分组
  </Button>
);

/**
 * Nothing is sent unless the user agrees. A failed request is swallowed here, and as no event
 * follows it, the group stays on the page.
 */
async function remove({id, groupName, count}: Group, groupType: GroupType) {
  // Only a group with charts needs the explanation: a count of 3 names the 3 charts that go back
  // to the default group, a count of 0 leaves the text empty.
  const content = count ? `里面的 ${count} 个排盘会回到默认分组` : '';
  if (await confirm({title: `删除分组“${groupName}”？`, content, action: '删除', danger: true}))
    await PaiPanGroupManage.deleteGroup(id, groupType).catch(() => {});
}

/** Asks for the name of a new group, or a new one for this group. */
const showEditGroupModal = (groupType: GroupType, group?: Group) =>
  void showSheet(<NameSheet groupType={groupType} group={group} />);

/**
 * With a group the sheet renames it, without one it creates a new one. The group's present name is
 * only the starting value of the field.
 */
function NameSheet({groupType, group}: {groupType: GroupType; group?: Group}) {
  const overlay = useOverlay();
  const [name, setName] = useState(group?.groupName ?? '');
  // Closing comes after the awaited request, so a failure skips it and leaves the sheet open with
  // what was typed.
  const save = async () => {
    try {
      if (group) await PaiPanGroupManage.updateGroupName(groupType, name.trim(), group.id);
      else await PaiPanGroupManage.savePaiPanGroup(name.trim(), groupType);
      overlay.close();
    } catch {
      // The text stays, and the user has read why.
    }
  };
  // A name of spaces alone counts as missing, in line with the trimming in save.
  return (
    <Sheet title={group ? '修改分组名' : '新建分组'} action="保存" onAction={save}>
      <Field
        label="分组名"
        autoFocus
        maxLength={LONGEST}
        placeholder="例如：感情、替家人问的"
        value={name}
        lacks={!name.trim() && '请写点什么'}
        onChangeText={setName}
      />
    </Sheet>
  );
}

/** The page that asks into which group the chosen charts go. */
export function SelectGroupPage() {
  // Without page data there is nothing to move, and the title counts 0 charts.
  const {groupType = 1, paiPanIds = []} = usePageData<'selectGroupPage'>();
  const changes = useChanges(groupType);
  // The page is left only once the move has succeeded. By then the event has been sent, so the
  // lists behind it know of the new counts.
  const move = async ({id}: Group) => {
    try {
      await PaiPanGroupManage.updatePaiPanGroup(paiPanIds, id, groupType);
      router.goBack();
    } catch {
      // The user has read why, and can choose another group.
    }
  };
  // Unlike the managing page, this one offers the first group as well, so charts can be moved back
  // to the default one.
  return (
    <Page title={`移动 ${paiPanIds.length} 个排盘到`} footer={<AddButton groupType={groupType} />}>
      <Loaded key={changes} load={() => groupsOf(groupType)}>
        {groups => (
          <Rows>
            {groups.map(group => (
              <Row
                key={group.id}
                title={group.groupName}
                value={String(group.count)}
                right={<Sign icon={Plus} size={18} color={colours.outline} />}
                onPress={() => void move(group)}
              />
            ))}
          </Rows>
        )}
      </Loaded>
    </Page>
  );
}

const styles = StyleSheet.create({buttons: {flexDirection: 'row', gap: 8}});
