/*
 * Checks that ResetKeptValues gives a changed Kept its constructor's value again.
 */
#include "host/Kept.h"

TEST(Kept, AFreshGameRestoresTheInitialValue) {
  static Kept<int> number{7};
  number = 9;
  EXPECT_EQ(number, 9);
  zgame::ResetKeptValues();
  EXPECT_EQ(number, 7);
}
