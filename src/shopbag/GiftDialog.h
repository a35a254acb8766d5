#pragma once
#include "UISystem/View.h"
#include "host/Held.h"

namespace protocol {
class ItemExchange;
class ItemExchangeNode;
}  // namespace protocol

// A dialog in which the player opens one or more gifts of the same kind, and chooses the item that each of them gives.
class GiftDialog : public ViewBase {
 public:
  explicit GiftDialog(Held<protocol::ItemExchange> choices);

 private:
  void onStart() override;
  void showGift();
  void addChoice(const protocol::ItemExchangeNode& choice);
  void choose(const Button& touched, size_t place);
  void confirm();

  Held<protocol::ItemExchange> m_choices;
  int m_owned, m_count = 1;
  struct Mark {
    Node node;
    int index = 0;  // the server's number of the choice; several choices may have the same one
  };
  std::vector<Mark> m_marks;  // in the order of the choices
  size_t m_chosen = SIZE_MAX;
};
