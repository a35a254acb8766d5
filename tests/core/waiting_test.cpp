/*
 * Checks when the waiting spinner opens and closes, first by direct calls and then through server
 * requests that open it. IsOpen looks for the spinner's page, so each check asks what the player
 * would see. Lock numbers decide which end may close the page, and a time limit closes it if no
 * end arrives. Request and Answered tie a Wanted to that spinner, and game.run lets the seconds
 * pass that the time limits need.
 */
#include "core/Waiting.h"

#include "Enum/Cmd.h"
#include "UISystem/UIManager.h"
#include "host/calls.h"
#include "protobuf/item.pb.h"
#include "support/Game.h"

namespace {
constexpr char kPage[] = "UI/Waiting_connect";
bool IsOpen() { return UI_HasPageLayer(kPage); }
}  // namespace

TEST(Waiting, StaysWhileALockIsHeld) {
  Game game;
  // Starts aren't counted: two starts without a lock are undone by a single end.
  WaitingConnnect_Start();
  WaitingConnnect_Start();
  WaitingConnnect_End();
  EXPECT_FALSE(IsOpen());

  WaitingConnnect_Start(30, {.hidden = true, .lock = 9527});
  EXPECT_FALSE(UI_GetLayout(UI_GetPageLayerByName(kPage), "Spinner").isVisible());
  WaitingConnnect_Start();
  EXPECT_TRUE(UI_GetLayout(UI_GetPageLayerByName(kPage), "Spinner").isVisible());
  // Neither an end without a lock nor one with the foreign number 555 may close the page while
  // 9527 holds it.
  WaitingConnnect_End();
  WaitingConnnect_End(555);
  EXPECT_TRUE(IsOpen());
  WaitingConnnect_End(9527);
  EXPECT_FALSE(IsOpen());

  WaitingConnnect_Start(30, {.lock = 9527});
  // Clear gives up the lock but leaves the page open. The plain end that failed above while 9527
  // was held now closes it.
  WaitingConnnect_Clear();
  EXPECT_TRUE(IsOpen());
  WaitingConnnect_End();
  EXPECT_FALSE(IsOpen());
}

TEST(Waiting, OnlyTheLastStartCanTimeOut) {
  Game game;
  int first = 0, second = 0;
  WaitingConnnect_Start(10, {.onTimeOut = [&] { ++first; }, .lock = 1});
  game.run(8);
  // The second start at 8 s replaces the limit of the first, which would have fired at 10 s. The
  // new limit is 18 s, so the page is open at 16 s and closed at 19 s.
  WaitingConnnect_Start(10, {.onTimeOut = [&] { ++second; }});
  game.run(8);
  EXPECT_TRUE(IsOpen());
  game.run(3);
  EXPECT_FALSE(IsOpen());
  EXPECT_EQ(first, 0);
  EXPECT_EQ(second, 1);
  WaitingConnnect_Start();
  WaitingConnnect_End();  // the timeout has released the lock
  EXPECT_FALSE(IsOpen());
}

TEST(Waiting, TimeoutCallbackCanStartAnotherWait) {
  Game game;
  int tries = 0;
  // The lambda captures retry by reference because it passes itself on as the next callback. The
  // calls come at 0, 5 and 10 s, and the third starts nothing, so 20 s are enough. If the new wait
  // were wiped together with the expired one, tries would stop at 2.
  const std::function<void()> retry = [&] {
    if (++tries < 3) WaitingConnnect_Start(5, {.onTimeOut = retry});
  };
  retry();
  game.run(20);
  EXPECT_EQ(tries, 3);
  EXPECT_FALSE(IsOpen());
}

TEST(Request, ShowsTheSpinnerUntilEachResponseArrives) {
  Game game;
  Wanted page, other;
  Request(EVENT_LIST_REQ, page);
  EXPECT_FALSE(Answered(other));  // this response isn't pending
  EXPECT_TRUE(IsOpen());
  Request(TITAN_EQUIP_SHOP_LIST_REQ, other);
  EXPECT_TRUE(Answered(page));
  EXPECT_TRUE(IsOpen());
  EXPECT_TRUE(Answered(other));
  EXPECT_FALSE(IsOpen());
  // A response counts once. The first Answered took the request off the pending ones.
  EXPECT_FALSE(Answered(page));

  // A request whose spinner was closed doesn't keep the spinner of a later request open.
  Request(EVENT_LIST_REQ, page);
  WaitingConnnect_End();
  Request(TITAN_EQUIP_SHOP_LIST_REQ, other);
  EXPECT_TRUE(Answered(other));
  EXPECT_FALSE(IsOpen());
  EXPECT_TRUE(Answered(page));

  // A request in the background neither opens nor closes the spinner.
  Request(EVENT_LIST_REQ, page, kQuietly);
  EXPECT_FALSE(IsOpen());
  WaitingConnnect_Start();
  EXPECT_TRUE(Answered(page));
  EXPECT_TRUE(IsOpen());

  // The timeout of another wait doesn't end a pending request.
  Request(EVENT_LIST_REQ, page);
  // This wait takes over the time limit, so the page closes after 2 s although the request is
  // still pending.
  WaitingConnnect_Start(2, {.hidden = true, .lock = 555});
  game.run(3);
  EXPECT_FALSE(IsOpen());
  EXPECT_TRUE(Answered(page));

  // A response that isn't pending closes a spinner that was opened without a request.
  WaitingConnnect_Start();
  Answered(page);
  EXPECT_FALSE(IsOpen());
}

TEST(Request, IgnoresResponsesAfterRefusalDisconnectOrTimeout) {
  Game game;
  const std::vector<std::function<void()>> ends = {
      [] { Requests_Refused(TITAN_EQUIP_SHOP_LIST_REQ); },
      [] { Gamelogic_SocketClosed(); },
      [&] { game.run(31); },
  };
  for (size_t i = 0; i < ends.size(); ++i) {
    Wanted wanted;
    Request(TITAN_EQUIP_SHOP_LIST_REQ, wanted);
    ends[i]();
    EXPECT_FALSE(IsOpen()) << i;
    EXPECT_FALSE(Answered(wanted)) << i;
    UI_CloseAllPageLayerNoExcept();
  }
}

TEST(Request, OfAnExternalPageDoesNotKeepTheSpinnerOpen) {
  Game game;
  Packet_Full(USE_ITEM_REQ, protocol::UseItemInfo());  // doesn't show the spinner
  game.run(31);
  Wanted page;
  Request(EVENT_LIST_REQ, page);
  EXPECT_TRUE(Answered(page));
  EXPECT_FALSE(IsOpen());
}
