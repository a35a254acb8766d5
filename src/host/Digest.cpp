/*
 * Computes an MD5 hash with OpenSSL and writes it as hex text, or returns "" if the computation
 * fails.
 */
#include "host/Digest.h"

#include <openssl/evp.h>

namespace zgame {

std::string Md5(std::string_view content) {
  unsigned char digest[EVP_MAX_MD_SIZE];
  unsigned int length = 0;
  if (!EVP_Digest(content.data(), content.size(), digest, &length, EVP_md5(), nullptr)) return "";
  constexpr char kDigits[] = "0123456789abcdef";
  std::string text;
  for (unsigned int i = 0; i < length; ++i) {
    // The high half comes first: 0x3f gives "3f".
    text += kDigits[digest[i] >> 4];
    text += kDigits[digest[i] & 15];
  }
  return text;
}

}  // namespace zgame
