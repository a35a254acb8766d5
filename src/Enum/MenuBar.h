#pragma once

// The tags of controls in the main menu bar (UI/ui_mainmenubar).
namespace MenuBar {
enum : int {
  kResources = 55,
  kFood = 1838,
  kFoodIcon = 43,
  kFoodNumber = 48,
  kWood = 1839,
  kWoodIcon = 44,
  kWoodNumber = 49,
  kIron = 1840,
  kIronIcon = 46,
  kIronNumber = 47,
  kCoin = 1841,
  kCoinIcon = 60,
  kCoinNumber = 61,
  kDiamonds = 37,
  kDiamondIcon = 38,
  kDiamondNumber = 41,
  kPowerIcon = 9999,
  kPowerNumber = 42,
  kActionIcon = 68,
  kPoints = 532,
  kActionNumber = 535,
  kRebelPointNumber = 620,
  kGiftPack = 29900,
  kSettings = 707,

  kTaskBar = 59,
  kTask = 69,
  kTaskText = 302,
  kTaskRed = 192,

  kLeft = 148,
  kAdvice = 81333,
  kAwardCentre = 1949,
  kTempleList = 211,
  kFirstPay = 213,
  kRoyalWar = 214,
  kFindFootball = 81,

  kRight = 230,
  kSignIn = 240,
  kGoldenAge = 370,
  kEvents = 241,
  kTopWar = 552,
  kTopWarTime = 3,
  kSupportAllies = 708,
  kSeaRound = 709,   // the next round of the sea battle
  kServerWar = 710,  // the kingdom war
  kButtons = 397,    // the buttons for the bag, heroes, titans, alliance and mails
  kBag = 560,
  kHeroes = 2,
  kTitans = 562,
  kAlliance = 563,
  kMails = 564,

  kWorld = 558,
  kSwitch = 559,  // switches between the city and the world map
  kDominoIcon = 87,
  kChatBar = 260,
  kChat = 895,

  kWild = 1059,  // the controls that are only visible on the world map
  kCoordinates = 58,
  kBookmarks = 62,
  kStrikes = 720,  // shown while there are strikes
  kNotice = 170,
  kNoticeBack = 1379,
  kPowerLimit = 459,
  kJump = 193,
  kJumpBack = 189,
  kArrow = 67,

  kLivable = 491,
  kLivableBack = 493,
  kLivableTips = 495,
  kLivableBuffs = 338,
  kLivableTimeTitle = 339,
  kLivableTime = 496,
  kLivableMark = 494,

  kAttackFrame = 700,
  kAttackWarning = 701,  // shown while armies march to attack the player
  kMarches = 702,
  kMarch = 703,
  kMarchWay = 704,
  kMarchTarget = 705,
};
}  // namespace MenuBar
