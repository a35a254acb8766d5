#pragma once

// The page of all titans.
void Titan_OpenTianMainPage();
