#pragma once

// What the tasks' page and the server tell each other. When Enum/commands.inc changes next, they belong there.
enum : int {
  QUEST_LIST_NTF = 1885,  // QuestListAckInfo: of the growing city, at login and when one has changed
  CHAPTER_MISSION_NTF,    // ChapterMissionList: the same of the chapter
  CHAPTER_REWARD_REQ,     // without a message
  CHAPTER_DIRECTION_REQ,  // SingleInt32: what the next chapter is to bring
};
