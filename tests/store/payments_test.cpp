/*
 * Tests the storage of payment receipts that the server hasn't answered yet. Pay stores a receipt
 * and sends it, PopReceipt sends stored ones again, and Answer removes one by its transaction.
 * Poll turns the requests of one PopReceipt call into a string of transactions, so the tests can
 * compare whole sequences. The stored text in the game record is the state behind all this, and
 * the last test checks that it survives a killed process.
 */
#include <sys/wait.h>
#include <unistd.h>
#include <csignal>

#include <random>
#include <set>

#include "Enum/Cmd.h"
#include "Enum/ErrorCode.h"
#include "core/GameRecord.h"
#include "core/Packet.h"
#include "host/Cjson.h"
#include "host/Files.h"
#include "host/Platform.h"
#include "host/ZGUtils.h"
#include "protobuf/login.pb.h"
#include "protobuf/shop2.pb.h"
#include "store/Packs.h"
#include "store/PendingPayments.h"
#include "support/Game.h"

namespace {
enum { kGooglePlay = 100, kMyket = 110 };

// OriginalJson is JSON within a JSON string, so its quotes are escaped. The time stamp is a text
// here and becomes the number clientpayseq in the request.
std::string Receipt(const std::string& product, const std::string& transaction) {
  return R"({"cmd":"googlepay","productID":")" + product + R"(","TransactionID":")" + transaction +
         R"(","OriginalJson":"{\"order\":1}","timeStamp":"1700000000123"})";
}

void Pay(const std::string& product, const std::string& transaction) {
  const std::string json = Receipt(product, transaction);
  // The receipt is stored before it is sent, so it isn't lost if the game ends between the two
  // steps.
  Util_SavePesiaPay(product, json);
  Packet_Full(IAP_FINISH_REQ, Util_GetFinishInfo(zgame::Cjson::Create(json)));
}

void Answer(const std::string& product, const std::string& transaction, int code = ErrorCode::OK) {
  protocol::IAPFinishRsp answer;
  answer.mutable_package()->set_productid(product);
  answer.set_transactionid(transaction);
  answer.set_code(code);
  // Calls the removal directly, without delivering a message.
  Util_RemovePesiaPay(answer);
}

// Calls PopReceipt and returns the transactions that it sends.
std::string Poll(Game& game) {
  // Without this, requests from Pay or an earlier poll would appear in the result.
  game.forgetSent();
  PopReceipt();
  std::string sent;
  for (const zgame::Request& request : zgame::SentRequests()) {
    protocol::IAPFinishInfo info;
    EXPECT_TRUE(info.ParseFromString(request.body));
    sent += info.transactionid();
  }
  return sent;
}
}  // namespace

TEST(PendingPayments, SendsAReceiptAgainUntilItIsAnswered) {
  Game game;
  zgame::Device().channel = kMyket;
  Pay("gold", "A");
  Pay("gold", "B");
  Pay("silver", "C");
  Pay("gold", "A");  // the device platform reports the payment again
  EXPECT_EQ(game.sent<protocol::IAPFinishInfo>(IAP_FINISH_REQ).clientpayseq(), 1700000000123);

  // The first receipt of each product: A for gold, C for silver. B has to wait for its turn, and C
  // has no other receipt to alternate with.
  EXPECT_EQ(Poll(game), "AC");
  EXPECT_EQ(Poll(game) + Poll(game), "");
  EXPECT_EQ(Poll(game), "BC") << "only one receipt per product, in turn";
  EXPECT_EQ(Poll(game), "AC");
  EXPECT_EQ(Poll(game), "BC");
  EXPECT_EQ(Poll(game), "");

  Answer("gold", "A", ErrorCode::OK);
  EXPECT_EQ(Poll(game), "B") << "the second payment for the product is still unanswered";
  // This must not remove B, which is for the same product, so the transaction has to be compared
  // too.
  Answer("gold", "A", ErrorCode::IAP_VERIFY_REPEAT);  // the second response for receipt A
  // Drops the record held in memory, so that the next line reads what was really stored.
  CleanGameRecord();
  // "::::" separates a product from its receipt, and "&*&*&*&" separates the entries. A was paid
  // twice but stored once, so nothing of it is left.
  EXPECT_EQ(GetGameRecordConf(RecordKey::PesiaPay),
            "gold::::" + Receipt("gold", "B") + "&*&*&*&silver::::" + Receipt("silver", "C"));

  // A login makes the waiting receipts due again at once.
  Util_RestartPesiaPay();  // another login
  EXPECT_EQ(Poll(game), "BC");
}

TEST(PendingPayments, RemovesARejectedReceipt) {
  Game game;
  zgame::Device().channel = kMyket;
  Pay("gold", "A");
  Pay("gold", "B");
  EXPECT_EQ(Poll(game), "A");
  Answer("gold", "A", ErrorCode::IAP_RECEIPT_ERR);
  // B is sent in the very next poll, because the rejected receipt no longer takes a turn.
  EXPECT_EQ(Poll(game), "B");
  CleanGameRecord();
  EXPECT_EQ(GetGameRecordConf(RecordKey::PesiaPay), "gold::::" + Receipt("gold", "B"));
}

// The common response doesn't name a payment. If several are pending, none of them may be removed.
TEST(PendingPayments, RemovesAReceiptThatTheServerKnows) {
  Game game;
  zgame::Device().channel = kMyket;
  const auto refuse = [&](int code) {
    protocol::CommonAckInfo answer;
    answer.set_api(IAP_FINISH_REQ);
    answer.set_code(code);
    game.deliver(COMMON_ACK, answer);
  };
  Pay("gold", "A");
  Pay("silver", "B");
  // Both receipts were sent, so it is unclear which one the server means, and both stay.
  refuse(448);
  Util_RestartPesiaPay();
  EXPECT_EQ(Poll(game), "A") << "after a refusal without an ID, receipts are sent one by one";
  EXPECT_EQ(Poll(game), "");
  // A is now the one receipt under way, so the same error can be matched to it.
  refuse(448);
  EXPECT_EQ(Poll(game), "B");
  refuse(7);
  Util_RestartPesiaPay();
  EXPECT_EQ(Poll(game), "B") << "only error 448 removes the receipt";
  refuse(448);
  EXPECT_EQ(GetGameRecordConf(RecordKey::PesiaPay), "");
}

TEST(PendingPayments, StoresManyReceiptsThatContainSeparators) {
  Game game;
  zgame::Device().channel = kMyket;
  // The record begins with a separator, so its first entry is empty and must be skipped.
  SetGameRecordConf(RecordKey::PesiaPay, "&*&*&*&old::::" + Receipt("old", "0"));
  // The transactions contain both separators, in whole or in part, and must come back unchanged.
  Pay("a", "x::::y");
  Pay("b", "&&*&*&*&*");
  EXPECT_EQ(Poll(game), "0x::::y&&*&*&*&*");
  for (int i = 0; i < 25; ++i) Pay("p" + std::to_string(i), "z");
  // All 25 belong to different products, so one poll sends them all.
  EXPECT_EQ(Poll(game), std::string(25, 'z'));
}

TEST(PendingPayments, StoresNothingForOtherAppStores) {
  Game game;
  zgame::Device().channel = kGooglePlay;
  Pay("gold", "A");
  EXPECT_EQ(GetGameRecordConf(RecordKey::PesiaPay), "");
  EXPECT_EQ(Poll(game), "");
  // For this channel, PopReceipt asks the device platform for open receipts.
  EXPECT_EQ(zgame::SentPlatformCommands().back(), R"({"cmd":"popReceipt"})");
}

// The game can be killed at any moment. All receipts without a response must still be stored at the next start.
TEST(PendingPayments, KeepsEveryReceiptWhenTheGameIsKilled) {
  // The seed fixes the chosen moments, but the exact point at which the process dies still varies.
  std::minstd_rand chance(1);
  for (int run = 0; run < 8; ++run) {
    Game game;
    zgame::Device().channel = kMyket;
    const std::string folder = zgame::GetWritableDirectory();
    int ends[2];
    ASSERT_EQ(pipe(ends), 0);
    const pid_t player = fork();
    ASSERT_GE(player, 0);
    if (player == 0) {
      const auto tell = [&](char what, char payment) {
        const char word[] = {what, payment};
        // _exit ends the child without running the test framework's cleanup a second time.
        if (write(ends[1], word, sizeof word) != sizeof word) _exit(1);
      };
      for (char payment = 'a'; payment <= 'l'; ++payment) {
        Util_SavePesiaPay("gold", Receipt("gold", std::string(1, payment)));
        // Reported after the storing has returned, so the parent expects just receipts that must
        // be there.
        tell('+', payment);  // the receipt is stored
        // 'a' is 97, so a, c, e and so on stay unanswered, and b, d, f and so on get a response.
        if (payment % 2) continue;
        // Reported before the removal. In the other order, a kill between the two would let the
        // parent expect a receipt that was rightly removed.
        tell('-', payment);  // the response arrives
        Answer("gold", std::string(1, payment));
      }
      _exit(0);
    }
    // While the parent holds the writing end open, read would wait forever after the child's
    // death.
    close(ends[1]);
    std::set<char> unanswered;
    char word[2];
    // From 1 to 15 of the 18 reports: twelve stored receipts and six responses.
    const int dieAfter = 1 + static_cast<int>(chance() % 15);
    for (int words = 0; read(ends[0], word, sizeof word) == sizeof word;) {
      if (word[0] == '+') unanswered.insert(word[1]);
      if (word[0] == '-') unanswered.erase(word[1]);
      if (++words != dieAfter) continue;
      // A delay below two milliseconds lets the kill hit different points of the next step. The
      // loop then reads the reports still in the pipe.
      usleep(chance() % 2000);
      kill(player, SIGKILL);
    }
    close(ends[0]);
    // Once the child is gone, nothing writes to the record while it is checked.
    waitpid(player, nullptr, 0);

    CleanGameRecord();
    const std::string stored = GetGameRecordConf(RecordKey::PesiaPay);
    // A receipt that is stored despite its response is accepted, because the child may have died
    // before it could remove it.
    for (char payment : unanswered)
      EXPECT_NE(stored.find(Receipt("gold", std::string(1, payment))), stored.npos) << payment << " in run " << run;
  }
}
