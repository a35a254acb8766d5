#pragma once

// Settings of the server. The account data stores them by number.
enum : int {
  ServerConf_RPGDashRate = 1,
  ServerConf_RPGHPRate,
  ServerConf_AttackDefenceRate,
  ServerConf_MinAttackRate,
  ServerConf_FaithTitleOpenTime,
};
