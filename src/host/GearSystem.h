#pragma once
#include "host/Property.h"

namespace zgame {

// The player's gear as the host keeps it. "GodHero" is the hero who wears it.
class CGearSystem {
 public:
  static CGearSystem& GetInstance();
  void Clear() { *this = CGearSystem(); }  // a logout

  ZGProperty GetProperty() const { return m_property; }

 private:
  ZGProperty m_property = ZGProperty::create();
};

}  // namespace zgame
