#pragma once

// The platform on which the game runs. The login portal uses the same numbers.
enum : int {
  PLATFORM_IOS = 1,
  PLATFORM_ANDROID,
  PLATFORM_PC,
};

// The app store that handles a purchase.
enum : int {
  IAP_TYPE_GPLAY = 1,
  IAP_TYPE_GPLAY_KT,
  IAP_TYPE_IOS,
  IAP_TYPE_AWS,
  IAP_TYPE_PERSIA,
  IAP_HILLAPAY,
  IAP_TYPE_TOVARNE_HUAWEI,
  IAP_TYPE_MYKET,
  IAP_TYPE_XSOLLA,
  TAP_TYPE_XSOLLA = IAP_TYPE_XSOLLA,
};

// The push service.
enum : int {
  PUSH_TYPE_APNS = 1,
  PUSH_TYPE_FCM,
};

// The type of a login request to the portal.
enum : int {
  AUTH_ACTION_LOCAL,
  ACCOUNT_ACTION_TEST,
};

// The status of the reward for a move to the edition of another app store.
enum : int {
  AWS_NO_AWARD,
  AWS_HAVE_AWARD,
  AWS_CAN_AWARD,
  AWS_AWARDED,
};
