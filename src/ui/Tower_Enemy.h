#pragma once

// The watch tower's page tells of armies on their way to the player. Its warning of a titan's march is off at first.
inline constexpr int g_Tower_Enemy_TitanAwark = 10;
