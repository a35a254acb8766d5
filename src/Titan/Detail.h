#pragma once

// The page of one titan.
void TitanDetail_RefreshSubTab();
