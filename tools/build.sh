# Sourced by ./play, ./test, bench/run and tools/hostile: installs missing packages, configures the build, and builds.

packages=(g++ cmake ninja-build ccache mold protobuf-compiler libprotobuf-dev libboost-dev
  libcurl4-openssl-dev libssl-dev libsodium-dev libncurses-dev nlohmann-json3-dev libgtest-dev libbenchmark-dev pkg-config clang-format)

stop() {  # stop WHAT-FAILED WHAT-TO-DO
  echo "$1. $2" >&2
  exit 1
}

as_root() {
  if [ "$(id -u)" = 0 ]; then "$@"; else sudo "$@"; fi
}

install_packages() {
  local missing=()
  for package in "${packages[@]}"; do
    dpkg -s "$package" 2>/dev/null | grep -q '^Status: install ok' || missing+=("$package")
  done
  [ ${#missing[@]} = 0 ] && return
  echo "Installing ${missing[*]}"
  { as_root apt-get update && as_root env DEBIAN_FRONTEND=noninteractive \
      apt-get install -y --no-install-recommends "${missing[@]}"; } >build/install.log 2>&1 ||
    stop "Installing ${missing[*]} failed" "Read build/install.log, then install them by hand."
}

# Writes ninja's output to a file. In a terminal, also shows the progress on one line.
report() {
  local step
  if [ ! -t 2 ] || [ "${TERM-dumb}" = dumb ] || [ "${CI-}" = true ]; then cat >"$1"; return; fi
  tee "$1" | while read -r step _; do
    [[ $step =~ ^\[([0-9]+/[0-9]+)\]$ ]] && printf '\r\e[KBuilding %s' "${BASH_REMATCH[1]}" >&2
  done
  printf '\r\e[K' >&2
}

folder=build
options=()  # for cmake

build() {  # build TARGET...
  mkdir -p build "$folder"
  exec 9>"$folder/lock"
  flock -n 9 || { echo "Another build is running in $folder. Waiting until it has finished."; flock 9; }
  install_packages
  [ -f "$folder/.ninja_log" ] || echo "The first build takes several minutes. Its output is in $folder/build.log."
  [ -f "$folder/build.ninja" ] || cmake -S . -B "$folder" -G Ninja "${options[@]}" >"$folder/configure.log" 2>&1 ||
    stop "Configuring the build failed" "Read $folder/configure.log."
  ninja -C "$folder" ${JOBS:+-j"$JOBS"} "$@" 2>&1 | report "$folder/build.log"
  [ "${PIPESTATUS[0]}" = 0 ] || {
    grep -m 20 -E 'error|undefined|FAILED' "$folder/build.log" >&2
    stop "Building failed" "Read $folder/build.log."
  }
  exec 9>&-
}
