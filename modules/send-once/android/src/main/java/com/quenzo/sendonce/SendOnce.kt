package com.quenzo.sendonce

import java.net.ProtocolException
import java.util.Collections
import java.util.WeakHashMap
import okhttp3.Call
import okhttp3.Interceptor
import okhttp3.Response

/**
 * The HTTP client sends a request again by itself: when a connection breaks that it had used before, and after some
 * answers, such as 408. The first one may have been carried out: a payment would be made twice. So whatever changes
 * something leaves the phone once, unless its answer sends it on to another address.
 */
class SendOnce : Interceptor {
  private val sent: MutableSet<Call> =
    Collections.synchronizedSet(Collections.newSetFromMap(WeakHashMap<Call, Boolean>()))

  override fun intercept(chain: Interceptor.Chain): Response {
    val request = chain.request()
    if (request.method == "GET") return chain.proceed(request)
    // After a fault in the protocol the client gives up, unlike after others.
    if (!sent.add(chain.call())) throw ProtocolException("The request may have been carried out already")
    val response = chain.proceed(request)
    if (response.isRedirect) sent.remove(chain.call())
    return response
  }
}
