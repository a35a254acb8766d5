#pragma once

// The knives of fate: a lottery of the theatre while its event runs.
bool FateKnife_HasFree();  // a free throw is left
