#pragma once

// The platform on which the game runs, as the portal numbers them.
enum : int {
  PLATFORM_IOS = 1,
  PLATFORM_ANDROID,
  PLATFORM_PC,
};

// The store that a purchase goes through.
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

// What the login portal is asked for.
enum : int {
  AUTH_ACTION_LOCAL,
  ACCOUNT_ACTION_TEST,
};

// The move of an account from one store edition to another.
enum : int {
  AWS_NO_AWARD,
  AWS_HAVE_AWARD,
  AWS_CAN_AWARD,
  AWS_AWARDED,
};
