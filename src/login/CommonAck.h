#pragma once

// The common answer: what became of a request that has no answer of its own, most often why it was refused.
