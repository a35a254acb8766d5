#pragma once
#include <string>
#include <string_view>

namespace zgame {

std::string Md5(std::string_view content);  // 32 lower-case digits; it tells damaged files, not forged ones

}  // namespace zgame
