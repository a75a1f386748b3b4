/*
 * Joins the action creators of eight groups into one object.
 */
import { accountCreators } from './creators/accountCreators';
import { conversationCreators } from './creators/conversationCreators';
import { matchCreators } from './creators/matchCreators';
import { mentionCreators } from './creators/mentionCreators';
import { moderationCreators } from './creators/moderationCreators';
import { profileCreators } from './creators/profileCreators';
import { recordCreators } from './creators/recordCreators';
import { settingsCreators } from './creators/settingsCreators';

/**
 * The groups are spread in order, so if two had a creator of the same name, the later one would
 * silently replace the earlier. Names must be unique across them.
 */
export const userActionCreators = {
  ...recordCreators,
  ...profileCreators,
  ...settingsCreators,
  ...accountCreators,
  ...mentionCreators,
  ...conversationCreators,
  ...matchCreators,
  ...moderationCreators,
};
