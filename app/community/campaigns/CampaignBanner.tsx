/*
 * Draws a picture and a line of words as one link to the campaigns. A press looks up the route for
 * the activity type in `pages` and pushes it. The picture is hidden from screen readers, as the
 * words beside it already tell where the link leads.
 */
import {Image, StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {router} from '../../ground/shell/router.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import type {ActivityType} from './campaign.ts';

/**
 * The keys are the values of ActivityType and the values are routes that initCampaigns registers,
 * so a new type needs an entry here too.
 */
const pages = {TOPIC: 'topicActivityPage', VIDEO: 'videoActivityListPage'} as const;

/** Leads from somebody's contributions to the campaigns for them, while one runs. */
export const CampaignBanner = ({activityType, image}: {activityType: ActivityType; image: string}) => (
  <Press role="link" style={styles.banner} onPress={() => router.push(pages[activityType])}>
    <Image aria-hidden source={{uri: DomainUtil.getImgUrl(image)}} style={styles.picture} />
    <AdaptorText style={styles.words}>投稿活动，做得好有收益</AdaptorText>
  </Press>
);

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: 12,
    margin: space.margin,
    marginBottom: 0,
    borderRadius: space.radius,
    padding: 10,
    backgroundColor: colours.goldSoft,
  },
  picture: {width: 64, height: 36, borderRadius: 6},
  words: {flexShrink: 1, fontSize: type.text, color: colours.gold},
});
