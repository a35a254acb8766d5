/*
 * Checks the arithmetic on price texts and the choice of the price and reference that a pack
 * shows. The first test runs a table of texts through the two discount functions, which must keep
 * currency signs, separators and spaces. The second leads one pack through several sources of
 * prices, so its expectations depend on the pack, price list and channel that earlier lines have
 * set.
 */
#include "store/Price.h"

#include "core/Text.h"
#include "host/ZGUtils.h"
#include "protobuf/shop2.pb.h"
#include "store/DiamondShop.h"
#include "support/Game.h"

namespace {
enum { kPersianGooglePlay = 108 };
}  // namespace

// The discount counts in ten-thousandths. The original is price / (1 - discount / 10000) and the
// reduced price is price * discount / 10000, both rounded to two decimals: 4.99 with 2000 gives
// 4.99 / 0.8 = 6.24 and 4.99 * 0.2 = 1. With 0 or 10000 the amount stays as it is, and a text
// without a number gives an empty one.
TEST(Price, KeepsTheNumberFormatWithADiscount) {
  const struct {
    const char* price;
    double discount;
    const char *original, *reduced;
  } cases[] = {
      {"US$4.99", 5000, "US$9.98", "US$2.5"},
      {"US$4.99", 2000, "US$6.24", "US$1"},
      {"1,234.50", 5000, "2,469", "617.25"},
      {"US$1.10", 0, "US$1.1", "US$1.1"},  // as floating-point numbers, 1.1 * 100 is more than 110
      {"5.50 (5.50)", 10000, "5.5 (5.5)", "5.5 (5.5)"},
      {"$4.99 - $9.99", 5000, "$9.98 - $9.98", "$2.5 - $2.5"},
      {"4.99$", 5000, "9.98$", "2.5$"},
      {"1.234,50 €", 5000, "2.469 €", "617,25 €"},
      {"₩12,000", 5000, "₩24,000", "₩6,000"},
      {"1 290,00 ₽", 5000, "2 580 ₽", "645 ₽"},
      {"1\u00A0290,50 ₽", 5000, "2\u00A0581 ₽", "645,25 ₽"},
      {"Rp 69.000", 5000, "Rp 138.000", "Rp 34.500"},
      {"Rp 1.069.000", 5000, "Rp 2.138.000", "Rp 534.500"},
      {"CHF 1'290.50", 5000, "CHF 2'581", "CHF 645.25"},
      {"KWD 1.250", 5000, "KWD 2.5", "KWD 0.63"},
      {"free", 5000, "", ""},
      {"", 5000, "", ""},
  };
  for (const auto& [price, discount, original, reduced] : cases) {
    EXPECT_EQ(Util_GetOriginalPrice(price, discount), original) << price;
    EXPECT_EQ(Util_GetDiscountPrice(price, discount), reduced) << price;
  }
}

TEST(Price, ShowsThePriceOfTheAppStore) {
  Game game;
  protocol::IAPPackageInfo pack;
  pack.set_id(1);
  pack.set_productid("com.quorlin.varnhold.0049");
  pack.set_disprice("$0.49");
  pack.set_disstringprice("com.quorlin.varnhold.0099");
  EXPECT_EQ(Util_GetPriceStr(pack, "was more").price, "$0.49");
  EXPECT_EQ(Util_GetPriceStr(pack, "was more").reference, "was more");
  // With a price list, disstringprice serves as a product ID, so the reference is the listed price
  // of that other product.
  g_IAPListPrice = {{"com.quorlin.varnhold.0049", "0,49 €"}, {"com.quorlin.varnhold.0099", "0,99 €"}};
  EXPECT_EQ(Util_GetPriceStr(pack).price, "0,49 €");
  EXPECT_EQ(Util_GetPriceStr(pack).reference, "0,99 €");

  zgame::Device().channel = kPersianGooglePlay;
  EXPECT_EQ(Util_GetPriceStr(pack).price, "60000 IRR");
  EXPECT_EQ(Util_GetPriceStr(pack).reference, "100000 IRR");
  pack.set_disstringprice("unlisted");
  EXPECT_EQ(Util_GetPriceStr(pack, "was more").reference, "was more");
  pack.set_discountprice(999);
  EXPECT_EQ(Util_GetPriceStr(pack).reference, GetGameTextChar("LC_OTHER_Simulator_free4"));
  EXPECT_EQ(Util_GetPriceStr({}).price, "");
  g_IAPListPrice.clear();
}
