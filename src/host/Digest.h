#pragma once
#include <string>
#include <string_view>

namespace zgame {

std::string Md5(std::string_view content);  // 32 lowercase hex digits; finds damaged files, but not forged ones

}  // namespace zgame
