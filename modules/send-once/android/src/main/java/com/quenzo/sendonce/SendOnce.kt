package com.quenzo.sendonce

import java.net.ProtocolException
import java.util.Collections
import java.util.WeakHashMap
import okhttp3.Call
import okhttp3.Interceptor
import okhttp3.Response

/**
 * The HTTP client sends a request again by itself when a connection breaks that it had used before. The first one may
 * have arrived: a payment would be made twice. So whatever changes something leaves the phone once.
 */
class SendOnce : Interceptor {
  private val unanswered: MutableSet<Call> =
    Collections.synchronizedSet(Collections.newSetFromMap(WeakHashMap<Call, Boolean>()))

  override fun intercept(chain: Interceptor.Chain): Response {
    val request = chain.request()
    if (request.method == "GET") return chain.proceed(request)
    // After a fault in the protocol the client gives up, unlike after others.
    if (!unanswered.add(chain.call())) throw ProtocolException("The request may have arrived already")
    val response = chain.proceed(request)
    unanswered.remove(chain.call())
    return response
  }
}
