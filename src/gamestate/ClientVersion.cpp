/*
 * Compares versions part by part as numbers, not as text.
 */
#include "gamestate/ClientVersion.h"

#include "core/Number.h"
#include "core/Text.h"

bool CompareVersion(std::string_view version) {
  const auto client = Split(g_ClientVersion_CurrVersion, '.');
  const auto other = Split(version, '.');
  if (client.size() != other.size()) return false;
  for (size_t i = 0; i < client.size(); ++i) {
    const double mine = ToNumber(client[i]), given = ToNumber(other[i]);
    // The first different part decides: 2.2.999 against 2.10.0 stops at 2 > 10, which is false.
    if (mine != given) return mine > given;
  }
  return true;
}
